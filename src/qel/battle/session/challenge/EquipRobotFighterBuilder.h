#pragma once

#include <optional>

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

// Scales enemies to a combat power, by the factors of the table "RobotAttr".
class EquipRobotFighterBuilder : public RobotFighterBuilder {
 public:
  struct Factors {
    double hp = 1, attack = 1, defence = 1;
  };

  explicit EquipRobotFighterBuilder(double combatPower) : _robotAttrFactors(calcRobotAttrFactors(combatPower)) {}

  // Interpolates between the two nearest rows. Below the first and above the last row, that row's factors hold.
  static Factors calcRobotAttrFactors(double combatPower);
  std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                              int wave) const override;

 private:
  Factors _robotAttrFactors;
};
