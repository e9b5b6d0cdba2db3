#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PageantRules.h"

inline constexpr const char* BeautyStrategyIsNewFirstKey = "BeautyStrategy_";
inline constexpr const char* BeautyStrategyIsPlayedNewAnimFirstKey = "BeautyStrategyPlayedNewAnim_";
inline constexpr const char* BeautyStrategyIsPlayedFinishAnimFirstKey = "BeautyStrategyPlayedFinishAnim_";
inline constexpr const char* BeautyStrategyIsPoppedOutFirstKey = "BeautyStrategyIsPoppedOut_";

// A heroine's page of the beauty guide. What the player has seen of it is kept on the device, under the player's id.
class BeautyStrategyEntry {
 public:
  // A point of the campaign: the numbers of its map and of the point.
  struct Stage {
    int section = 0, part = 0;
    std::string describe() const { return std::to_string(section) + "-" + std::to_string(part); }
  };

  explicit BeautyStrategyEntry(Value config) : _config(std::move(config)), _statuses(_config["Stages"].size()) {}
  void setOwner(const std::string& rid) { _storageKey = rid + "_" + getHeroId(); }
  // `data` holds {`unlock`, `tasks`}.
  void sync(const Value& data);

  std::string getHeroId() const { return _config["Id"].asText(); }
  std::string getName() const;
  int64_t getSort() const { return _config["Sort"].asInt(); }
  Stage getOpenStage() const { return readStage(_config["OpenStage"]); }
  const Value& getInformation() const { return _config["Information"]; }
  const Value& getLoveText() const { return _config["LoveText"]; }
  Stage getLoveCondition(size_t task) const { return readStage(_config["Stages"][task]); }
  const Value& getLoveRewardList() const { return _config["Rewards"]; }
  const Value& getDrawingOffset() const { return _config["DrawingOffset"]; }

  bool getIsUnlock() const { return _isUnlock; }
  const std::vector<int>& getStatusList() const { return _statuses; }
  int getHeartCount() const { return count(strategyStatus::alreadyGet); }
  // Returns how many tasks the player has reached, whether or not the rewards are taken.
  int getStrategyCount() const { return getHeartCount() + count(strategyStatus::canGet); }
  // True if the rewards of all tasks are taken.
  bool getIsStrategy() const { return getHeartCount() == std::ssize(_statuses); }
  bool getShowGoto() const { return count(strategyStatus::notReached) > 0; }
  bool hasRewardRedPoint() const { return count(strategyStatus::canGet) > 0; }
  bool hasRedPoint() const { return (getIsNew() && !getIsStrategy()) || hasRewardRedPoint(); }

  bool getIsNew() const { return _isUnlock && !readFlag(BeautyStrategyIsNewFirstKey); }
  void setIsNew(bool isNew) { writeFlag(BeautyStrategyIsNewFirstKey, !isNew); }
  bool getPlayedNewAnim() const { return readFlag(BeautyStrategyIsPlayedNewAnimFirstKey); }
  void setPlayedNewAnim(bool isPlayed) { writeFlag(BeautyStrategyIsPlayedNewAnimFirstKey, isPlayed); }
  bool getPlayedFinishAnim() const { return readFlag(BeautyStrategyIsPlayedFinishAnimFirstKey); }
  void setPlayedFinishAnim(bool isPlayed) { writeFlag(BeautyStrategyIsPlayedFinishAnimFirstKey, isPlayed); }

 private:
  static Stage readStage(const Value& pointId);
  int count(int status) const;
  bool readFlag(const char* prefix) const;
  void writeFlag(const char* prefix, bool isSet);

  Value _config;
  std::vector<int> _statuses;
  std::string _storageKey;
  bool _isUnlock = false;
};
