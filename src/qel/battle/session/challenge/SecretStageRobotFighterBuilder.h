#pragma once

#include <optional>

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

// Makes the enemies of a secret point: scaled, then strengthened by the conditions that name their tags.
class SecretStageRobotFighterBuilder : public RobotFighterBuilder {
 public:
  // `attrFactor`: [attack, defence, health]. `condition`: [{`value` [{`tag`, `skill`, `attr`}]}]. Each may be nothing.
  SecretStageRobotFighterBuilder(Value combat, Value attrFactor, Value condition)
      : RobotFighterBuilder("StageStarEnemy"),
        _combat(std::move(combat)),
        _attrFactor(std::move(attrFactor)),
        _condition(std::move(condition)) {}

  std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                              int wave) const override;

 private:
  void scale(FighterData& fighter) const;
  // What only some enemies have is changed only where the enemy's record has it.
  static void changeAttr(FighterData& fighter, const Value& attr, const Value& enemy);

  Value _combat, _attrFactor, _condition;
};
