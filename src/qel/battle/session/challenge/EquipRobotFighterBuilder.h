#pragma once

#include <optional>

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

// Brings each enemy to a strength, by the factors of the table "RobotAttr".
class EquipRobotFighterBuilder : public RobotFighterBuilder {
 public:
  struct Factors {
    double hp = 1, attack = 1, defence = 1;
  };

  explicit EquipRobotFighterBuilder(double combatPower) : _robotAttrFactors(calcRobotAttrFactors(combatPower)) {}

  // On the line between the two nearest rows; beyond the table those of its end.
  static Factors calcRobotAttrFactors(double combatPower);
  std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                              int wave) const override;

 private:
  Factors _robotAttrFactors;
};
