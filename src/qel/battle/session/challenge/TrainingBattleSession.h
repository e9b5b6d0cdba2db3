#pragma once

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/session/StageBattleSession.h"

class GuideBattleLogic;

// A battle of a practice stage. `battle` is {`playerData`, `logicSeed`, `dataSeed`, `pointId` of "StagePracticePoint"}.
// If the stage is a lesson, a course runs beside the battle and decides who wins. The player's fighters have their
// heroes' ids, so that the lesson's steps can name them.
class TrainingBattleSession : public StageBattleSession {
 public:
  // Throws if the table has no such point.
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
