/*
 * Keeps the collection in a player's record in step with the heroes owned and the stage points
 * passed. The states of stories and memories go from unset to kCanUnlock here, and the request
 * handlers move them on to kUnlock. Stories hang on the favour level, which is worked out from the
 * stored foods, so renewStories must run again after foods change, as serveFoods doesn't call it.
 * The renewing functions can be repeated: those for stories and memories skip states that are on,
 * and the one for birthdays works its state out anew.
 */
#include "server/features/heroes/collection/Collection.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/TimeUtil.h"
#include "server/core/GameServer.h"
#include "server/features/campaign/stage/Campaign.h"

namespace {

// Secrets start locked, while the birthday gift starts as open. The birthday is left out if the
// table has no month, and unlockSecrets may fill it in later.
Value makeCollectHero(const Value& config, int64_t now) {
  Value secrets = Value::map();
  for (const Value& id : config["Secrets"].items()) secrets.set(id.text(), CollectLockType::kLock);
  Value hero = Value::map({{"joinTime", now}, {"secrets", secrets}, {"giftStatus", CollectLockType::kCanUnlock}});
  if (config["Month"].isOn()) hero.set("birthday", Value::map({{"month", config["Month"]}, {"day", config["Day"]}}));
  return hero;
}

}  // namespace

FavorProgress Collection::getFavor(const Record& player, std::string_view heroId) {
  return {heroId, player.get({"collection", "heroes", heroId, "favors"})};
}

int Collection::getQuality(const Record& player, std::string_view heroId) {
  return player.get({"develop", "heroes", heroId, "quality"}).asInt32();
}

void Collection::welcomeHeroes(Record& player) {
  const Value owned = player.get("develop.heroes");
  for (const auto& [heroId, hero] : owned.entries()) {
    const RecordPath place{"collection", "heroes", heroId};
    // joinTime marks a hero who has been welcomed, so later calls leave the entry alone.
    if (player.get(place / "joinTime")) continue;
    const Value entry = makeCollectHero(DataReader::getRecordById("CollectHero", heroId), player.getServer().now());
    // Sets the fields one by one instead of replacing the entry, so favours that serveFoods stored
    // earlier survive and count in renewStories.
    for (const auto& [field, value] : entry.entries()) player.set(place / field, value);
    renewStories(player, heroId);
  }
}

void Collection::renewStories(Record& player, std::string_view heroId) {
  const int favorLevel = getFavor(player, heroId).getFavorLevel();
  for (const auto& [id, story] : DataReader::getDataTable("CollectStory").entries()) {
    if (story["Hero"].text() != heroId || favorLevel < story["FavorLevel"].asInt()) continue;
    // Without this test a story whose reward was taken would go back to kCanUnlock and pay again.
    if (const RecordPath state{"collection", "stories", id}; !player.get(state).isOn())
      player.set(state, CollectLockType::kCanUnlock);
  }
}

void Collection::renewMemories(Record& player) {
  const Value known = player.get("collection.memories");
  for (const auto& [id, memory] : DataReader::getDataTable("CollectMemory").entries())
    if (!known[id].isOn() && Campaign::isPassed(player, memory["Point"].text()))
      player.set({"collection", "memories", id}, CollectLockType::kCanUnlock);
}

void Collection::renewBirthdays(Record& player) {
  const int year = TimeUtil::remoteDate(player.getServer().now()).year;
  const Value heroes = player.get("collection.heroes");
  // With a giftYear of 2024 the gift is closed during 2024 and open again from 2025.
  for (const auto& [heroId, hero] : heroes.entries())
    player.update({"collection", "heroes", heroId, "giftStatus"},
                  hero["giftYear"].asInt() >= year ? CollectLockType::kUnlock : CollectLockType::kCanUnlock);
}

void Collection::serveFoods(Record& player, std::string_view heroId, int count) {
  const int quality = getQuality(player, heroId);
  Value favors = player.get({"collection", "heroes", heroId, "favors"});
  // A count beyond the table is cut to its size: 50 with 40 foods serves 40.
  const size_t foods = std::min(static_cast<size_t>(count), FavorProgress::getFoods().size());
  for (size_t food = 0; food < foods; ++food)
    if (quality >= FavorProgress::getPhase(FavorProgress::getPhaseOf(food))["Quality"].asInt())
      favors.set(FavorProgress::makeFavorId(heroId, food), CollectLockType::kUnlock);
  if (favors) player.set({"collection", "heroes", heroId, "favors"}, favors);
}

void Collection::recordInFile(Record& player, std::string_view heroId) {
  const RecordPath place{"collection", "files", heroId};
  const Value hero = player.get({"develop", "heroes", heroId}), before = player.get(place);
  // Star and quality are compared separately, so a file of star 5 and quality 2 and a hero of star
  // 3 and quality 4 give star 5 and quality 4.
  player.set(place, Value::map({{"star", std::max(hero["star"].asInt(), before["star"].asInt())},
                                {"quality", std::max(hero["quality"].asInt(), before["quality"].asInt())}}));
}
