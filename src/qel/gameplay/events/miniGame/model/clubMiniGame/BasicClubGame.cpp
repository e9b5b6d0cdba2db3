/*
 * Holds one club game's row, level and ranking together with the player's counters, scores and
 * rewards. Server data arrives in parts, so a key that is absent leaves its value as it was.
 * Deletions take the same path as updates, as they send 0 through the virtual `synchronize`.
 */
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/MiniGameConfig.h"

BasicClubGame::BasicClubGame(const std::string& id)
    : _id(id),
      _config(ConfigReader::requireRecordById("ClubGame", id)),
      _point(MiniGameConfig::getGamePointByType(getGameType())(getGamePointId())),
      _rankList(getGameType()) {}

void BasicClubGame::synchronize(const Value& data) {
  const auto take = [&data](const char* key, std::optional<int64_t>& counter) {
    if (data.has(key)) counter = data[key].asInt();
  };
  take("times", _allTimes);
  take("extraTimes", _extraTimes);
  take("timesMax", _timesMax);
  take("extraTimesMax", _extraTimesMax);
  _dailyHighScore = data["dailyHighScore"].asInt(_dailyHighScore);
  _historyHighScore = data["historyHighScore"].asInt(_historyHighScore);
  mergeAmounts(_dailyRewards, data["dailyRewards"]);
}

void BasicClubGame::del(const Value& data) {
  // Each counter goes in a map of its own, so that resetting one leaves the others alone.
  for (const char* counter : {"times", "extraTimes", "timesMax", "extraTimesMax"})
    if (data.has(counter)) synchronize(Value::map({{counter, 0}}));
}

int64_t BasicClubGame::getTimes() const {
  // Gives 0 until the used, bought and free counts have all arrived. With 5 free, 2 bought and 3
  // used plays, 5 + 2 - 3 = 4 are left.
  return _allTimes && _extraTimes && _timesMax ? getTimesLimit() - *_allTimes : 0;
}

void BasicClubGame::noteBegin(int64_t seed) {
  _seed = static_cast<uint64_t>(seed);
  _bestAtBegin = _historyHighScore;
}

void BasicClubGame::mergeAmounts(Value& amounts, const Value& changes) {
  for (const auto& [key, amount] : changes.entries()) {
    if (amount.isOn())
      amounts.set(key, amount);
    else
      amounts.erase(key);
  }
}
