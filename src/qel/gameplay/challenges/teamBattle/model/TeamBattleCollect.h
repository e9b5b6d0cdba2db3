#pragma once

#include "qel/gameplay/player/task/model/Condition.h"

enum class TBCollectStatus { kInvalid = -1, kUnfinish = 0, kFinishNotGet = 1, kGet = 2 };

// A rival's entry in the album: a record of "TeamBattleCollect". Wins against the rival bring rewards, and each reward
// that the player takes raises the level.
class TeamBattleCollect {
 public:
  explicit TeamBattleCollect(const Value& config) : _config(config) {}

  // Takes {`level`, `completeTs`} and the fields of the entry's `Condition`.
  void synchronize(const Value& data) {
    _level = data["level"].asInt32(_level);
    _completeTs = data["completeTs"].asInt(_completeTs);
    _condition->synchronize(data);
  }

  std::string getId() const { return _config["Id"].asText(); }
  std::string getHeroId() const { return _config["HeroID"].asText(); }
  int getLevel() const { return _level; }
  int getMaxLevel() const { return _config["MaxLevel"].asInt32(); }
  int64_t getCompleteTs() const { return _completeTs; }
  const Condition& getCondition() const { return *_condition; }
  TBCollectStatus getStatus() const { return static_cast<TBCollectStatus>(_condition->getStatus()); }
  // Returns {`wins`, `reward`} for the next level, or `Value()` at the highest.
  const Value& getConditionConfig() const { return _config["CollectProgress"][_level]; }

 private:
  Value _config;
  int _level = 0;
  int64_t _completeTs = 0;
  Ref<Condition> _condition = make<Condition>();
};
