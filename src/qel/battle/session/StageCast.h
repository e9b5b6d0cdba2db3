#pragma once

#include "qel/battle/session/BattleConfig.h"

// Gives the enemies of a stage point's last wave other parts to play: each part is another enemy's figure and skills,
// or further passive skills. A cast may also change the point's rules. It stands in the point's row of the table
// "StageCast"; for a point without a row, nothing changes.
class StageCast {
 public:
  // The tag of fighters whom skills that finish off the weak can't kill in one blow.
  static constexpr Name kSparedByExecutions = "H007NOKILL";

  StageCast() = default;
  explicit StageCast(Value record) : _record(std::move(record)) {}
  static StageCast ofPoint(const std::string& pointId);

  BattleStageInfo changeRules(BattleStageInfo stage) const;
  // Hands out the parts in order of the enemies' places.
  void dealParts(std::vector<FormationEntry>& wave, const BattleConfig& battleConfig) const;

 private:
  // If there are more parts than enemies, adds copies of the enemy in the last place while places are free.
  void fillUp(std::vector<FormationEntry>& wave, int fieldCapacity) const;

  Value _record;
};
