/*
 * Answers where maps and points lie in the campaign, what still locks them, and how the elements
 * beside them behave. An index of all maps and points is built from the tables on first use, and
 * the lookups by id or stage read from it. Locks combine that index with the player's `Progress`:
 * a point is checked through its map first, then through the point before it. The remaining
 * functions choose tables and words by stage type, or read a single record.
 */
#include "qel/rules/stage/StageRules.h"

#include <algorithm>
#include <map>

#include "database/DataReader.h"

namespace StageRules {
namespace {

// The index of the four campaign stages. `PointPlace::map` and `pointsById` point into its own
// containers, so it must not be copied, and its vectors must not grow once a stage has been added.
class Atlas {
 public:
  Atlas() {
    for (StageType type : {StageType::kMain, StageType::kElite, StageType::kHard, StageType::kAdventure})
      addStage(type);
  }

  // `std::less<>` allows a search by `string_view` without building a string. Map nodes keep their
  // address, so pointers to a `MapPlace` stay valid while more maps are added.
  std::map<std::string, MapPlace, std::less<>> maps;
  std::map<StageType, std::vector<PointPlace>> points;
  std::map<std::string_view, const PointPlace*> pointsById;

 private:
  void addStage(StageType type) {
    std::string opener;
    int index = 0;
    // `opener` still holds the last numbered point of the map before when it is stored here. Only
    // then does `addPoints` replace it for the next map.
    for (const Value& id : getMapIds(type).items())
      opener = addPoints(maps[id.asText()] = {id.asText(), type, ++index, opener});
    // Must wait until all points of the stage are in: `push_back` can move the vector's elements,
    // which would leave these pointers and the `string_view` keys dangling.
    for (const PointPlace& point : points[type]) pointsById[point.id] = &point;
  }

  // Returns the last numbered point of the map.
  std::string addPoints(const MapPlace& map) {
    const Value& record = DataReader::requireRecordById(getMapTable(map.type), map.id);
    std::string opener;
    for (const Value& id : record["SubPoint"].items()) {
      const bool isOnce = map.type == StageType::kMain &&
                          DataReader::getDataByNameIdAndKey("StagePoint", id.asText(), "Kind") == "ONCE";
      points[map.type].push_back({id.asText(), &map, opener, isOnce});
      // A point of the kind "ONCE" never opens another. With A, B (once) and C in a row, both B
      // and C have A as their opener.
      if (!isOnce) opener = id.asText();
    }
    // The hidden point gets no opener, so only the lock of its map holds it back.
    if (map.type == StageType::kMain && !record["StageHidePoint"].text().empty())
      points[map.type].push_back({record["StageHidePoint"].asText(), &map, "", false, true});
    return opener;
  }
};

const Atlas& getAtlas() {
  // Built on the first call and kept from then on, so later changes to the tables don't reach the
  // index.
  static const Atlas kAtlas;
  return kAtlas;
}

}  // namespace

const MapPlace* findMap(std::string_view mapId) {
  const auto found = getAtlas().maps.find(mapId);
  return found == getAtlas().maps.end() ? nullptr : &found->second;
}

const PointPlace* findPoint(std::string_view pointId) {
  const auto found = getAtlas().pointsById.find(pointId);
  return found == getAtlas().pointsById.end() ? nullptr : found->second;
}

// `kActivity` isn't in the index and gives an empty span.
std::span<const PointPlace> getPoints(StageType type) {
  const auto found = getAtlas().points.find(type);
  return found == getAtlas().points.end() ? std::span<const PointPlace>() : found->second;
}

std::string_view getFeatureId(StageType type) {
  switch (type) {
    case StageType::kElite: return "Elite_Stage";
    case StageType::kHard: return "Hard_Stage";
    case StageType::kAdventure: return "Adventure_Stage";
    default: return "Normal_Stage";
  }
}

// `default` serves `kActivity` as well as `kMain`, so an event stage gets the list of the main
// one.
const Value& getMapIds(StageType type) {
  switch (type) {
    case StageType::kElite: return DataReader::getConfigValue("EliteStage_MapList");
    case StageType::kHard: return DataReader::getConfigValue("HardStage_MapList");
    case StageType::kAdventure: return DataReader::getConfigValue("Adventure_MapList");
    default: return DataReader::getConfigValue("Stage_MapList");
  }
}

// Elite maps share their table with the main stage, as elite points do in `getPointTable`.
std::string_view getMapTable(StageType type) {
  return type == StageType::kHard ? "StageHardMap" : type == StageType::kAdventure ? "StageAdventureMap" : "StageMap";
}

std::string_view getPointTable(StageType type) {
  if (type == StageType::kAdventure) return "StageAdventurePoint";
  return type == StageType::kHard ? "StageHardPoint" : "StagePoint";
}

std::string_view getWord(StageType type) {
  switch (type) {
    case StageType::kElite: return "ELITE";
    case StageType::kHard: return "HARD";
    case StageType::kAdventure: return "ADVENTURE";
    default: return "NORMAL";
  }
}

Lock findLock(const MapPlace& map, const Progress& progress) {
  // A map without an opener is open at any level, since its `Level` is read only further down.
  if (map.opener.empty()) return Lock::kNone;
  if (!progress.isPassed(map.opener)) return Lock::kMapBefore;
  const Value& record = DataReader::requireRecordById(getMapTable(map.type), map.id);
  if (progress.level >= record["Level"].asInt32()) return Lock::kNone;
  // A player who has begun a map can go on there, even if the level that the map needs has been raised since.
  const auto isPassed = [&progress](const Value& pointId) { return progress.isPassed(pointId.asText()); };
  return std::ranges::any_of(record["SubPoint"].items(), isPassed) ? Lock::kNone : Lock::kLevel;
}

Lock findLock(const PointPlace& point, const Progress& progress) {
  // The map's lock goes first, so a point in a closed map reports the map's reason and not
  // `kPointBefore`.
  if (const Lock lock = findLock(*point.map, progress); lock != Lock::kNone) return lock;
  return point.opener.empty() || progress.isPassed(point.opener) ? Lock::kNone : Lock::kPointBefore;
}

bool canSweep(const PointPlace& point, int stars) {
  if (point.map->type != StageType::kMain && point.map->type != StageType::kElite) return false;
  return point.isNumbered() && stars >= DataReader::getConfigValue("Stage_Sweep_Stars").asInt();
}

const Value& getStarConditions(const Value& pointRecord) {
  return pointRecord["StarCondition"].empty() ? DataReader::getConfigValue("Stage_StarCondition")
                                              : pointRecord["StarCondition"];
}

ElementKind getKind(const Value& element) {
  using enum ElementKind;
  static constexpr std::pair<std::string_view, ElementKind> kKinds[] = {
      {"BOX", kBox},     {"MARIO", kMario}, {"RUN", kRun},   {"QUESTION", kQuestion},
      {"SPINE", kSpine}, {"TIMES", kTimes}, {"TRAP", kTrap}, {"BOARD", kBoard},
  };
  for (const auto& [word, kind] : kKinds)
    if (element["type"].text() == word) return kind;
  return kNone;
}

std::string findNextStop(const Value& element, std::string_view pointId) {
  const Value& route = element["content"];
  // The last stop is ruled out here, so `i + 1` below stays inside the route. For A, B, C the stop
  // after A is B, and after C there is none.
  if (route.empty() || route[route.size() - 1]["point"].text() == pointId) return {};
  for (size_t i = 0; i < route.size(); ++i)
    if (route[i]["point"].text() == pointId) return route[i + 1]["point"].asText();
  return {};
}

Value findStop(const Value& element, std::string_view pointId) {
  Value found;
  for (const Value& stop : element["content"].items())
    if (stop["point"].text() == pointId) found = stop;
  return found;
}

// Both functions go by position, so the entries must be listed with rising `times`.
int getFirstTimes(const Value& element) { return element["content"][0]["times"].asInt32(); }

int getLastTimes(const Value& element) { return element["content"][element["content"].size() - 1]["times"].asInt32(); }

}  // namespace StageRules
