#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"

// Reads the areas of a world map from its record of "WOFMap", which `id` names: area id to range id to cells.
class WOFFogLuaReader {
 public:
  using Layout = std::map<std::string, std::map<std::string, std::vector<WOFCell>>>;
  static Layout read(const Value& info);
};

// Reads the terrain that `filepath` names: "map01.txt" is data/terrain/map01.json.
class WOFTerrainLuaReader {
 public:
  static Value read(const Value& info);
};

// The parts of the world map that are the same for every player: terrain, the home and the bosses, areas and their
// ranges.
class WOFAtlas {
 public:
  static constexpr const char* kMapId = "1";
  struct Place {
    std::string terrainId, areaId, rangeId;
    // The home or boss that covers the cell: its record of "WOFStatic" or "", and its middle cell.
    std::string buildingId;
    WOFCell buildingPos;
  };

  static const WOFAtlas& get();

  WOFSize getDimension() const { return _dimension; }
  WOFCell getHome() const { return _home; }
  // Returns the place of a cell, which must be on the map.
  const Place& at(WOFCell cell) const { return _places.at(static_cast<size_t>(cell.y * _dimension.width + cell.x)); }
  const Value& getTerrain(WOFCell cell) const;
  bool isPassable(WOFCell cell) const { return getTerrain(cell)["Limit"].asInt() != 1; }
  // Returns all cells of the home or boss that covers this cell, or only this cell if there is none.
  std::vector<WOFCell> getCovered(WOFCell cell) const;
  // Returns the cells from which a player can march to this one if they own one of them: the neighbours of each cell of
  // `getCovered`.
  std::vector<WOFCell> getApproaches(WOFCell cell) const;
  const WOFFogLuaReader::Layout& getFog() const { return _fog; }
  bool areTouching(const std::string& areaId, const std::string& otherId) const;
  // The places where the townsfolk settle.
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
