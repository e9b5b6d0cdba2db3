#pragma once

#include <string>

#include "foundation/Value.h"

// A fighter that is nobody's hero: a record of "StageEnemy", or of another table of that layout, as the
// fighter data that a battle takes.
class EnemyHeroPrototype {
 public:
  // Throws when the table has no such record.
  explicit EnemyHeroPrototype(const std::string& id, const std::string& source = "StageEnemy");

  const Value& getConfig() const { return _config; }
  Value getEnemyData() const;
  const Value& getEnemyAI() const { return _config["EnemyAI"]; }

 private:
  Value getSkills() const;
  Value getTags() const;

  Value _config;
};
