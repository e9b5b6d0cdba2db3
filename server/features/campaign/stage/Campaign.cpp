/*
 * Answers how far one player has come, by joining the stage rules with the player's record. Only
 * stars are stored: `isPassed` derives from them whether a point is won, and the locks of maps and
 * points are worked out from that and the player's level. So whoever sets stars, as `passUpTo`
 * does, may thereby open further maps and points.
 */
#include "server/features/campaign/stage/Campaign.h"

#include "database/DataReader.h"
#include "server/player/Conditions.h"

namespace Campaign {
namespace {

// The callback lets the rules ask about just the points that they need. It holds `player` by
// reference, so the result must not outlive the record.
StageRules::Progress getProgress(const Record& player) {
  return {player["level"].asInt32(), [&player](const std::string& pointId) { return isPassed(player, pointId); }};
}

bool isStageOpen(const Record& player, StageType type) {
  return Conditions::isUnlocked(player, StageRules::getFeatureId(type));
}

}  // namespace

RecordPath pathOf(const MapPlace& map) {
  constexpr std::string_view kTypeKeys[] = {"1", "2", "3", "4"};
  // The types count from 1 and the array from 0, so the type with the value 3 takes
  // `kTypeKeys[2]`, which is "3".
  return {"stages", kTypeKeys[static_cast<int>(map.type) - 1], "stageMaps", map.id};
}

RecordPath pathOf(const PointPlace& point) {
  if (point.map->type == StageType::kAdventure) return {"saStages", "points", point.id};
  return pathOf(*point.map) / (point.map->type == StageType::kHard ? "hardPoints" : "points") / point.id;
}

const Value& recordOf(const MapPlace& map) {
  return DataReader::requireRecordById(StageRules::getMapTable(map.type), map.id);
}

const Value& recordOf(const PointPlace& point) {
  return DataReader::requireRecordById(StageRules::getPointTable(point.map->type), point.id);
}

int getStars(const Record& player, const PointPlace& point) { return player.get(pathOf(point) / "stars").asInt32(); }

int getStars(const Record& player, const MapPlace& map) {
  int stars = 0;
  // Maps are compared by address, so `map` must be the rules' own object, as `findMap` returns it.
  // For a copy the sum would be 0.
  for (const PointPlace& point : StageRules::getPoints(map.type))
    if (point.map == &map && point.isNumbered()) stars += getStars(player, point);
  return stars;
}

int getStars(const Record& player, StageType type) {
  int stars = 0;
  for (const PointPlace& point : StageRules::getPoints(type))
    if (point.isNumbered()) stars += getStars(player, point);
  return stars;
}

bool isPassed(const Record& player, std::string_view pointId) {
  const PointPlace* point = StageRules::findPoint(pointId);
  if (!point) return false;
  // In the adventure each boss counts for a star, so a point with 3 bosses isn't passed at 2
  // stars. Elsewhere one star is enough.
  return getStars(player, *point) >=
         (point->map->type == StageType::kAdventure ? std::ssize(recordOf(*point)["Boss"]) : 1);
}

bool isOpen(const Record& player, const MapPlace& map) {
  return isStageOpen(player, map.type) && StageRules::findLock(map, getProgress(player)) == StageRules::Lock::kNone;
}

bool isOpen(const Record& player, const PointPlace& point) {
  return isStageOpen(player, point.map->type) &&
         StageRules::findLock(point, getProgress(player)) == StageRules::Lock::kNone;
}

const MapPlace& requireMap(Call& call) {
  const MapPlace* map = StageRules::findMap(call.text("mapId"));
  call.require(map);
  call.require(isOpen(call.player, *map), GS_NOT_OPEN);
  return *map;
}

const PointPlace& requirePoint(Call& call) {
  const PointPlace* point = StageRules::findPoint(call.text("pointId"));
  // The point has to lie on the map that the call names, because only that map's lock is checked.
  // A caller who needs the point itself to be open must also ask `isOpen`.
  call.require(point && point->map == &requireMap(call));
  return *point;
}

void passUpTo(Record& player, std::string_view pointId, int stars) {
  const PointPlace* last = StageRules::findPoint(pointId);
  Parameters::require(last);
  for (const PointPlace& point : StageRules::getPoints(last->map->type)) {
    // Stars are raised but never lowered: with `stars` 2, a point that has 3 keeps them. The last
    // point gets its stars even if it isn't numbered.
    if ((point.isNumbered() || &point == last) && getStars(player, point) < stars)
      player.set(pathOf(point) / "stars", stars);
    if (&point == last) return;
  }
}

}  // namespace Campaign
