#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"

// Area id to range id to its cells, from the record of "WOFMap" that `id` names.
class WOFFogLuaReader {
 public:
  using Layout = std::map<std::string, std::map<std::string, std::vector<WOFCell>>>;
  static Layout read(const Value& info);
};

// The terrain that `filepath` names: "map01.txt" is data/terrain/map01.json.
class WOFTerrainLuaReader {
 public:
  static Value read(const Value& info);
};

// What is the same on everybody's map: terrain, the home and the bosses, areas and their ranges.
class WOFAtlas {
 public:
  static constexpr const char* kMapId = "1";
  struct Place {
    std::string terrainId, areaId, rangeId;
    // Of the home or boss that covers it: its record of "WOFStatic" and its middle.
    std::string buildingId;
    WOFCell buildingPos;
  };

  static const WOFAtlas& get();

  WOFSize getDimension() const { return _dimension; }
  WOFCell getHome() const { return _home; }
  // Of a cell on the map.
  const Place& at(WOFCell cell) const { return _places.at(static_cast<size_t>(cell.y * _dimension.width + cell.x)); }
  const Value& getTerrain(WOFCell cell) const;
  bool isPassable(WOFCell cell) const { return getTerrain(cell)["Limit"].asInt() != 1; }
  // All cells of the home or boss there; else the cell alone.
  std::vector<WOFCell> getCovered(WOFCell cell) const;
  // Who owns one of these can march there: the neighbours of each cell that is covered with it.
  std::vector<WOFCell> getApproaches(WOFCell cell) const;
  const WOFFogLuaReader::Layout& getFog() const { return _fog; }
  bool areTouching(const std::string& areaId, const std::string& otherId) const;
  // Where the townsfolk settle.
  const Value& getCamps() const { return _camps; }

 private:
  WOFAtlas();
  Place& edit(WOFCell cell) { return const_cast<Place&>(at(cell)); }
  void placeBuilding(const std::string& id, WOFCell pos);

  WOFSize _dimension;
  WOFCell _home;
  std::vector<Place> _places;
  WOFFogLuaReader::Layout _fog;
  Value _camps;
};
