#pragma once

#include <optional>
#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/rank/MiniGameRank.h"
#include "qel/rules/miniGame/MiniGameRules.h"

// One of the club's games: a row of "ClubGame", with the player's plays and scores.
class BasicClubGame : public Object {
 public:
  explicit BasicClubGame(const std::string& id);

  // Updates what `data` holds.
  virtual void synchronize(const Value& data);
  void del(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  std::string getGameType() const { return _config["GameType"].asText(); }
  std::string getGamePointId() const { return _config["GamePoint"].asText(); }
  Object* getPoint() const { return _point.get(); }
  ClubMiniGameRank& getRankList() { return _rankList; }
  std::string getUnlockId() const { return _config["Unlock"].asText(); }
  const Value& getShowItem() const { return _config["ShowItem"]; }
  // Returns the most that a day's runs can give, as {item id: amount}.
  const Value& getMaxReward() const { return _config["MaxReward"]; }
  int64_t getTotalTimes() const { return _config["Times"].asInt(); }

  // Today's plays: those that are left, used, bought and free, and the sum of bought and free ones.
  int64_t getTimes() const;
  int64_t getAllTimes() const { return _allTimes.value_or(0); }
  int64_t getExtraTimes() const { return _extraTimes.value_or(0); }
  int64_t getTimesMax() const { return _timesMax.value_or(0); }
  int64_t getTimesLimit() const { return getExtraTimes() + getTimesMax(); }

  // The purchases that are left today, and those that are allowed.
  int64_t getBuyTimes() const { return getBuyTimesLimit() - getExtraTimes(); }
  int64_t getBuyTimesLimit() const { return _extraTimesMax.value_or(0); }
  const Value& getBuyCost() const { return _config["BuyCost"]; }
  std::string getBuyCostItemId() const { return getBuyCost()["itemId"].asText(); }
  size_t getMaxBuyCostTimes() const { return getBuyCost()["amount"].size(); }
  // Returns the price of the day's n-th purchase, counted from 1.
  int64_t getCostBuyTimes(int64_t purchase) const { return MiniGameRules::getPrice(getBuyCost()["amount"], purchase); }

  int64_t getDailyHighScore() const { return _dailyHighScore; }
  int64_t getHistoryHighScore() const { return _historyHighScore; }
  // Returns what today's runs have given, as {item id: amount}.
  const Value& getDailyRewards() const { return _dailyRewards; }

  // The seed of the run that was begun last, and the best score at that time. The result of a run raises the best score
  // before any screen sees it.
  void noteBegin(int64_t seed);
  uint64_t getSeed() const { return _seed; }
  int64_t getBestAtBegin() const { return _bestAtBegin; }

 protected:
  // Updates the amounts. An amount that comes as 0 was reset for the new day or week, and is removed.
  static void mergeAmounts(Value& amounts, const Value& changes);

 private:
  std::string _id;
  Value _config;
  Ref<Object> _point;
  ClubMiniGameRank _rankList;
  std::optional<int64_t> _allTimes, _extraTimes, _timesMax, _extraTimesMax;
  int64_t _dailyHighScore = 0, _historyHighScore = 0, _bestAtBegin = 0;
  uint64_t _seed = 0;
  Value _dailyRewards = Value::map();
};
