#pragma once

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/session/StageBattleSession.h"

class GuideBattleLogic;

// {`pointId` of "StagePracticePoint"}. A lesson runs its course beside the battle, and the course decides who wins.
// The player's fighters go by their heroes' ids, so that steps can name them.
class TrainingBattleSession : public StageBattleSession {
 public:
  // Throws for a point that the table lacks.
  explicit TrainingBattleSession(const Value& battle);
  ~TrainingBattleSession() override;

  std::string_view getStageType() const { return _record["Type"].text(); }

 protected:
  void wrapBattleLogic(BattleSimulator& simulator) override;
  Value generateResultSummary() override;

 private:
  Value listSteps() const;

  Value _record;
  Ref<GuideBattleLogic> _guide;
};
