/*
 * Looks up an environment's record and turns its skill ids into the skill data that a battle
 * needs.
 */
#include "qel/battle/session/EnvironmentPrototype.h"

#include <stdexcept>

#include "database/DataReader.h"
#include "qel/battle/session/BattleConfig.h"

// `_config` is looked up by `_id`, since `configId` has been moved from; `_id` must stay declared
// first.
EnvironmentPrototype::EnvironmentPrototype(std::string configId)
    : _id(std::move(configId)), _config(DataReader::getRecordById("StageEnvironment", _id)) {
  if (_config.isNothing()) throw std::invalid_argument("No environment config:" + _id);
}

EnvironmentData EnvironmentPrototype::getEnvironmentData(const BattleConfig& battleConfig) const {
  EnvironmentData data{_id, {}};
  // An environment's skills have no levels of their own, so each is built at level 1.
  for (const Value& skillId : _config["Skill"].items())
    data.skills.push_back(battleConfig.buildSkillData(Value::map({{"id", skillId}, {"level", 1}})));
  return data;
}
