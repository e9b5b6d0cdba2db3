#pragma once

#include <string>

#include "foundation/Value.h"

// A fighter as a table describes it, such as an enemy of a stage. Makes the fighter data of a battle from a record of
// "StageEnemy", or of another table with the same columns, such as "HeroBattle".
class EnemyHeroPrototype {
 public:
  // Throws if the table has no such record.
  explicit EnemyHeroPrototype(const std::string& id, const std::string& source = "StageEnemy");

  const Value& getConfig() const { return _config; }
  Value getEnemyData() const;
  const Value& getEnemyAI() const { return _config["EnemyAI"]; }

 private:
  Value getSkills() const;
  Value getTags() const;

  Value _config;
};
