#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/stage/StageType.h"

// How the campaign's tables lay out its stages, and what opens their maps and points.
namespace StageRules {

struct MapPlace {
  std::string id;
  StageType type;
  // The map's place in its stage, from 1.
  int index;
  // The last numbered point of the map before this one, which must be passed; "" for the first map.
  std::string opener;
};

struct PointPlace {
  std::string id;
  const MapPlace* map;
  // The numbered point before this one on its map, which must be passed; "" for the first point and the hidden one.
  std::string opener;
  bool isOnce = false, isHidden = false;

  // True for the points that count for a map's stars, that must be passed to finish it, and that open what follows.
  bool isNumbered() const { return !isOnce && !isHidden; }
};

// These return null if no stage has the id.
const MapPlace* findMap(std::string_view mapId);
const PointPlace* findPoint(std::string_view pointId);
// Returns the stage's points map by map. A hidden point is the last one of its map.
std::span<const PointPlace> getPoints(StageType type);

std::string_view getFeatureId(StageType type);
const Value& getMapIds(StageType type);
std::string_view getMapTable(StageType type);
std::string_view getPointTable(StageType type);
// Returns the word for the stage in tables, for example in the places of drops and in game environments.
std::string_view getWord(StageType type);

struct Progress {
  int level = 0;
  Callback<bool(const std::string& pointId)> isPassed;
};
enum class Lock { kNone, kMapBefore, kLevel, kPointBefore };
Lock findLock(const MapPlace& map, const Progress& progress);
Lock findLock(const PointPlace& point, const Progress& progress);

bool canSweep(const PointPlace& point, int stars);
// Returns the star conditions of the point, or if it has none, the usual ones.
const Value& getStarConditions(const Value& pointRecord);

ElementKind getKind(const Value& element);
// Returns the next point on the route of a box of the kind `kRun`, which moves from point to point; "" after the last.
std::string findNextStop(const Value& element, std::string_view pointId);
// Returns the entry for a point on the route of a box of the kind `kRun`, or `Value()` if the point isn't on it.
Value findStop(const Value& element, std::string_view pointId);
// Return after how many taps a box of the kind `kTimes` opens, and after how many it is empty.
int getFirstTimes(const Value& element);
int getLastTimes(const Value& element);

}  // namespace StageRules
