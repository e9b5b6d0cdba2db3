#pragma once

#include <optional>

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/session/BattleConfig.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

// Makes the enemies of a secret stage: scales them, then strengthens those with a tag that a condition names.
class SecretStageRobotFighterBuilder : public RobotFighterBuilder {
 public:
  // The enemies' numbers are multiplied by `combat` and by `attrFactor`, which is [attack, defence, health]. If one of
  // the two is `Value()`, the other doesn't count either. `condition` is [{`value` [{`tag`, `skill`, `attr`}]}], or
  // `Value()`.
  SecretStageRobotFighterBuilder(Value combat, Value attrFactor, Value condition)
      : RobotFighterBuilder("StageStarEnemy"),
        _combat(std::move(combat)),
        _attrFactor(std::move(attrFactor)),
        _condition(std::move(condition)) {}

  std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                              int wave) const override;

 private:
  void scale(FighterData& fighter) const;
  // Adds `attr` to the fighter's numbers. Some numbers change only if `enemy`, the enemy's record, has them.
  static void changeAttr(FighterData& fighter, const Value& attr, const Value& enemy);

  Value _combat, _attrFactor, _condition;
};
