#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/stage/StageType.h"

// The stages as their tables lay them out, and what opens their maps and points.
namespace StageRules {

struct MapPlace {
  std::string id;
  StageType type;
  // From 1.
  int index;
  // The last numbered point of the map before; empty for the first.
  std::string opener;
};

struct PointPlace {
  std::string id;
  const MapPlace* map;
  // The numbered point before it on its map; empty for the first and the hidden one.
  std::string opener;
  bool isOnce = false, isHidden = false;

  // Only these count for a map's stars, pass it, and open what follows.
  bool isNumbered() const { return !isOnce && !isHidden; }
};

// Null for an id that is on no stage.
const MapPlace* findMap(std::string_view mapId);
const PointPlace* findPoint(std::string_view pointId);
// Map by map; the hidden point is its map's last.
std::span<const PointPlace> getPoints(StageType type);

std::string_view getFeatureId(StageType type);
const Value& getMapIds(StageType type);
std::string_view getMapTable(StageType type);
std::string_view getPointTable(StageType type);
// The stage in tables: the place of its drops, and its game environment.
std::string_view getWord(StageType type);

struct Progress {
  int level = 0;
  Callback<bool(const std::string& pointId)> isPassed;
};
enum class Lock { kNone, kMapBefore, kLevel, kPointBefore };
Lock findLock(const MapPlace& map, const Progress& progress);
Lock findLock(const PointPlace& point, const Progress& progress);

bool canSweep(const PointPlace& point, int stars);
// The point's own, or those that most have.
const Value& getStarConditions(const Value& pointRecord);

ElementKind getKind(const Value& element);
// The point that follows on a run box's route; empty after the last.
std::string findNextStop(const Value& element, std::string_view pointId);
// The route's record of that point; nothing when it isn't on it.
Value findStop(const Value& element, std::string_view pointId);
// The counts of a times box at which it has been opened, and at which it is empty.
int getFirstTimes(const Value& element);
int getLastTimes(const Value& element);

}  // namespace StageRules
