#pragma once

#include "qel/battle/session/BattleConfig.h"

// Who plays the enemies of a point's last wave, and what that changes of the point's rules: its row of the table
// "StageCast". Without a row it changes nothing.
class StageCast {
 public:
  // A fighter's tag: no skill that finishes off the weak takes his last share in one blow.
  static constexpr Name kSparedByExecutions = "H007NOKILL";

  StageCast() = default;
  explicit StageCast(Value record) : _record(std::move(record)) {}
  static StageCast ofPoint(const std::string& pointId);

  BattleStageInfo changeRules(BattleStageInfo stage) const;
  // The parts go to the enemies by their places.
  void dealParts(std::vector<FormationEntry>& wave, const BattleConfig& battleConfig) const;

 private:
  // Adds copies of the wave's last enemy for the parts that it has too few for, while places are free.
  void fillUp(std::vector<FormationEntry>& wave, int fieldCapacity) const;

  Value _record;
};
