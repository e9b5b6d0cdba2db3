#pragma once

#include "qel/rules/teamGrowth/HeritageRules.h"

enum class HeritageBonusState { kLock, kUnLock };

// What a slot's hero adds to the placed form by their own stars or level.
class HeritageBonus {
 public:
  // `config` is a record of "HeritageBonus".
  explicit HeritageBonus(Value config) : _id(config["Id"].asText()), _config(std::move(config)) {}
  void sync(const Value& data) { _level = data["level"].asInt32(_level); }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  int getLevel() const { return _level; }
  int getMaxLevel() const { return HeritageRules::getBonusMaxLevel(_config); }
  HeritageBonusState getStatus() const { return _level > 0 ? HeritageBonusState::kUnLock : HeritageBonusState::kLock; }
  // The shares that the bonus adds at each of its levels, a list that begins with level 1.
  const Value& getRate() const { return _config["Rate"]; }
  double getCurRate() const { return HeritageRules::getBonusRate(_config, _level); }
  std::string_view getCondition() const { return _config["Condition"].text(); }

  // Keys of texts.
  std::string_view getConditionDesc() const { return _config["ConditionDesc"].text(); }
  std::string_view getUnlockDesc() const { return _config["UnlockDesc"].text(); }
  std::string_view getDetailDesc() const { return _config["DetailDesc"].text(); }
  std::string_view getAddDesc() const { return _config["AddDesc"].text(); }

 private:
  std::string _id;
  Value _config;
  int _level = 0;
};
