/*
 * Turns time on training spots and boosts into hero experience. A person's spots are stored with a
 * start time, and booking pays out the whole minutes since then. The spots and progress of
 * townsfolk are instead computed from a draw for the player and the day, and only the boosts they
 * receive are stored. Both kinds are read through the same helpers, so finding, describing and
 * boosting a trainee works alike for them. Book before seating or emptying, because both discard
 * the start time.
 */
#include "server/features/clubs/club/training/ClubTraining.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/club/ClubRules.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/ClubPoints.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr size_t kTownBoostsADay = 2;

int64_t getTrainingDay(const Record& player) { return Calendar::now(player.getServer(), "Day").run; }

// Yields nothing usable if the player doesn't have the hero, which callers test before they train
// or describe it.
Value readHero(const Record& player, const std::string& heroId) { return player.get({"develop", "heroes", heroId}); }

int64_t getNeededHeroExp(const std::string& heroId, int level) {
  return HeroGrowth::getNeedExp(*HeroPrototype::find(heroId), level);
}

// Returns the player's taken training spots: spot id to {heroId}.
Value readSeats(const Record& player) {
  if (!Townsfolk::isOne(player.getId())) return player.get("playerClub.practice.spots");
  // The spots of townsfolk are drawn anew at each call, so the draw must repeat within a day:
  // `findBoostable` and `receiveBoost` each come here and must see the same hero on a spot.
  Random random = Townsfolk::getRandom(player.getId(), "trainees", getTrainingDay(player));
  const Value heroes = player["develop"]["heroes"];
  // Heroes are dealt in a row from a random start. With 5 heroes and a start of 13, the indexes
  // are 3, 4, 0 and so on. There are never more seats than heroes, so none is seated twice, and
  // without heroes the modulo isn't reached.
  auto next = static_cast<size_t>(random.random(100));
  Value seats;
  for (const auto& [id, spot] : DataReader::getDataTable("ClubTrainSpot").entries())
    if (ClubTraining::isSpotOpen(player, spot) && seats.size() < heroes.size() &&
        (seats.empty() || random.random(4) > 1))
      seats.set(id, Value::map({{"heroId", heroes.entries()[next++ % heroes.size()].key}}));
  return seats;
}

// Returns the boosts that the player has received today: {day, rids: the givers, heroes: the boosted heroes}.
Value readReceived(const Record& player) {
  const Value received = player.get("playerClub.practice.received");
  // A record of another day counts as empty. It stays in the store until the next boost overwrites
  // it.
  return received["day"] == getTrainingDay(player) ? received : Value::map({{"day", getTrainingDay(player)}});
}

Value describeTrainee(const Record& player, const std::string& heroId) {
  const Value hero = readHero(player, heroId);
  const int64_t needed = getNeededHeroExp(heroId, hero["level"].asInt32(1));
  // Townsfolk's heroes don't gain stored experience, so their progress is made up: a daily share,
  // plus a sixteenth of the level for each boost today. If 1600 is needed, a draw of 30 and two
  // boosts show 480 + 200 = 680.
  const int64_t exp =
      Townsfolk::isOne(player.getId())
          ? needed * Townsfolk::getRandom(player.getId(), heroId, getTrainingDay(player)).random(50) / 100 +
                needed * std::ranges::count(readReceived(player)["heroes"].items(), Value(heroId)) / 16
          : hero["exp"].asInt();
  return Value::map(
      {{"heroId", heroId}, {"quality", hero["quality"]}, {"level", hero["level"]}, {"exp", exp}, {"lvUpExp", needed}});
}

// Gives a hero the experience of that many minutes. What would take the hero beyond the player's level is lost.
void trainHero(Record& player, const std::string& heroId, int64_t minutes, double factor) {
  if (Townsfolk::isOne(player.getId()) || ClubTraining::isFull(player, heroId)) return;
  const int level = player["level"].asInt32();
  // The rate depends on the player's level, not the hero's. At 20 a minute, 90 minutes with a
  // factor of 1.5 give 2700; fractions are cut off.
  const auto gained = static_cast<int64_t>(static_cast<double>(minutes * ClubRules::getExpPerMinute(level)) * factor);
  const Value hero = readHero(player, heroId);
  const HeroGrowth::Experience after =
      HeroGrowth::feed(*HeroPrototype::find(heroId), {hero["level"].asInt32(1), hero["exp"].asInt(), 0}, gained,
                       HeroGrowth::getMaxLevel(StrengCostExpItemType::kNormal, level));
  player.update({"develop", "heroes", heroId, "level"}, after.level);
  player.update({"develop", "heroes", heroId, "exp"}, after.exp);
}

}  // namespace

bool ClubTraining::isSpotOpen(const Record& player, const Value& spot) {
  // A spot with a price opens only by purchase, whatever the player's level. The others open by
  // level alone.
  if (spot["Price"].isOn()) return player["playerClub"]["practice"]["opened"].has(spot["Id"].asText());
  return player["level"].asInt() >= spot["Level"].asInt();
}

bool ClubTraining::isFull(const Record& player, const std::string& heroId) {
  if (Townsfolk::isOne(player.getId())) return false;
  const Value hero = readHero(player, heroId);
  const int level = hero["level"].asInt32(1);
  return ClubRules::hasFullExp(level, hero["exp"].asInt(), getNeededHeroExp(heroId, level), player["level"].asInt32());
}

Value ClubTraining::describeSpots(const Record& player) {
  const Value seats = readSeats(player);
  Value spots = Value::map();
  for (const auto& [id, spot] : DataReader::getDataTable("ClubTrainSpot").entries()) {
    if (!isSpotOpen(player, spot)) continue;
    const std::string heroId = seats[id]["heroId"].asText();
    // A spot whose hero is no longer in the player's record is shown as empty, without
    // `briefInfo`.
    const bool isTaken = readHero(player, heroId).isMap();
    spots.set(id, Value::map({{"canAddExp", isTaken && !isFull(player, heroId)}}));
    if (isTaken) spots.edit(id).set("briefInfo", describeTrainee(player, heroId));
  }
  return spots;
}

void ClubTraining::book(Record& player, const Record& club) {
  const Value seats = player.get("playerClub.practice.spots");
  for (const auto& [id, seat] : seats.entries()) {
    // Only whole minutes are paid, and the rest carries over. With `since` at 1000 and the time at
    // 1150, two minutes are booked and `since` becomes 1120.
    const int64_t minutes = (player.getServer().now() - seat["since"].asInt()) / 60;
    if (minutes <= 0 || !readHero(player, seat["heroId"].asText())) continue;
    trainHero(player, seat["heroId"].asText(), minutes, ClubPoints::getFactor(club, ClubRules::kTrainingPoint));
    // The start moves on even if the hero was full, so that time isn't paid out later when the
    // player's level rises.
    player.add({"playerClub", "practice", "spots", id, "since"}, minutes * 60);
  }
}

void ClubTraining::seat(Record& player, const std::string& spotId, const std::string& heroId) {
  // Replaces whatever was on the spot, including its start time, so minutes not yet booked would
  // be lost.
  player.set({"playerClub", "practice", "spots", spotId},
             Value::map({{"heroId", heroId}, {"since", player.getServer().now()}}));
}

void ClubTraining::emptySpots(Record& player, Record& club) {
  // The last minutes still count with the factor of the club being left. The marks go too, as they
  // name its members, but bought spots and today's received boosts stay.
  book(player, club);
  player.erase("playerClub.practice.spots");
  player.update("playerClub.practice.marks", Value::list());
}

std::vector<std::string> ClubTraining::findBoostable(Record& player) {
  std::vector<std::string> spotIds;
  if (Count(player, "ClubTrainReceive").getLeft() == 0) return spotIds;
  const Value seats = readSeats(player);
  for (const auto& [id, seat] : seats.entries())
    if (const std::string heroId = seat["heroId"].asText(); readHero(player, heroId) && !isFull(player, heroId))
      spotIds.push_back(id);
  return spotIds;
}

std::string ClubTraining::receiveBoost(Record& player, const Record& club, const std::string& spotId,
                                       const std::string& giver) {
  // The caller must have picked the spot from `findBoostable`, since nothing is checked here and
  // the count is used up in any case.
  const std::string heroId = readSeats(player)[spotId]["heroId"].asText();
  Count(player, "ClubTrainReceive").use();
  trainHero(player, heroId, DataReader::getConfigValue("ClubTrain_BoostMinutes").asInt(),
            ClubPoints::getFactor(club, ClubRules::kBoostPoint));
  Value received = readReceived(player);
  received.edit("rids").add(giver);
  received.edit("heroes").add(heroId);
  // For townsfolk this entry is the boost's whole effect, because `trainHero` skips them and
  // `describeTrainee` counts the entries.
  player.set("playerClub.practice.received", received);
  return heroId;
}

Value ClubTraining::describeGivers(const Record& player) {
  Value givers = Value::list();
  const Value rids = readReceived(player)["rids"];
  for (const Value& rid : rids.items()) givers.add(Players::describe(player.getServer(), rid.asText()));
  return givers;
}

void ClubTraining::receiveFromTownsfolk(Record& player, const Record& club) {
  const int64_t today = getTrainingDay(player);
  if (player.get("playerClub.practice.townDay") == today || findBoostable(player).empty()) return;
  const std::vector<std::string> townsfolk = TownClubs::getTownsfolk(club);
  if (townsfolk.empty()) return;
  // The day is marked only once a hero can take a boost and the club has townsfolk. Otherwise a
  // later call on the same day may still succeed.
  player.set("playerClub.practice.townDay", today);
  const auto first = static_cast<size_t>(Townsfolk::getRandom(player.getId(), "boosters", today).random(1000));
  // Spots are looked up again each round, as the first boost may fill a hero or use up the day's
  // last one. With 5 townsfolk and a `first` of 13, numbers 3 and 4 give.
  for (size_t i = 0; i < std::min(kTownBoostsADay, townsfolk.size()); ++i)
    if (const std::vector<std::string> spots = findBoostable(player); !spots.empty())
      receiveBoost(player, club, spots[i % spots.size()], townsfolk[(first + i) % townsfolk.size()]);
}
