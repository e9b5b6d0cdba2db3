#pragma once

#include <string>

#include "qel/battle/core/BattleSetup.h"

class BattleConfig;

// A rule of the battle ground: a record of the table "StageEnvironment". Its skills belong to no fighter, and can act
// on both sides.
class EnvironmentPrototype {
 public:
  // Throws if the table has no such record.
  explicit EnvironmentPrototype(std::string configId);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  EnvironmentData getEnvironmentData(const BattleConfig& battleConfig) const;

 private:
  std::string _id;
  Value _config;
};
