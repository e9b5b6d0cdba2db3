/*
 * Keeps each point of a club as a level and the experience gathered towards the next one, under
 * the club's key `points`. `raise` turns experience into levels and stores the result through
 * `set`, which also copies the level of `kLevelPoint` into the club's own `level`, where
 * `Clubs::getLevel` reads it.
 */
#include "server/features/clubs/club/ClubPoints.h"

#include "database/DataReader.h"
#include "server/features/clubs/club/Clubs.h"

namespace {

const Value& readClubPoint(std::string_view pointId) {
  return DataReader::requireRecordById("ClubTechnologyPoint", pointId);
}

}  // namespace

ClubPoints::Progress ClubPoints::get(const Record& club, std::string_view pointId) {
  const Value point = club.get({"points", pointId});
  return {point["level"].asInt32(1), point["exp"].asInt()};
}

void ClubPoints::set(Record& club, std::string_view pointId, Progress progress) {
  club.set({"points", pointId}, Value::map({{"level", progress.level}, {"exp", progress.exp}}));
  if (pointId == ClubRules::kLevelPoint) club.update("level", progress.level);
}

bool ClubPoints::isAtTop(const Record& club, std::string_view pointId) {
  return get(club, pointId).level >= readClubPoint(pointId)["MaxLevel"].asInt();
}

void ClubPoints::raise(Record& club, std::string_view pointId, int64_t exp) {
  const Value& point = readClubPoint(pointId);
  const int top = point["MaxLevel"].asInt32();
  Progress progress = get(club, pointId);
  progress.exp += exp;
  // One gift can cross several levels. If level 1 needs 100 and level 2 needs 200, 250 experience
  // leads from level 1 to level 2 with 150 left.
  while (progress.level < top && progress.exp >= ClubRules::getNeededExp(point, progress.level)) {
    progress.exp -= ClubRules::getNeededExp(point, progress.level++);
    if (pointId == ClubRules::kLevelPoint) Clubs::noteHappening(club, "Level", {}, progress.level);
  }
  if (progress.level >= top) progress.exp = 0;
  set(club, pointId, progress);
}

double ClubPoints::getFactor(const Record& club, std::string_view pointId) {
  return 1 + get(club, pointId).level * readClubPoint(pointId)["Percent"].asNumber() / 100;
}
