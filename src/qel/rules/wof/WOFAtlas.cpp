#include "qel/rules/wof/WOFAtlas.h"

#include "database/DataReader.h"
#include "qel/rules/wof/WOFKinds.h"

WOFFogLuaReader::Layout WOFFogLuaReader::read(const Value& info) {
  Layout layout;
  for (const Value& areaId : DataReader::getRecordById("WOFMap", info["id"].asText())["Area"].items())
    for (const Value& rangeId : DataReader::getRecordById("WOFArea", areaId.asText())["Range"].items()) {
      std::vector<WOFCell> cells;
      for (const Value& pos : DataReader::getRecordById("WOFRange", rangeId.asText())["Cell"].items())
        cells.push_back(WOFCell::of(pos));
      if (!cells.empty()) layout[areaId.asText()][rangeId.asText()] = std::move(cells);
    }
  return layout;
}

Value WOFTerrainLuaReader::read(const Value& info) {
  std::string_view name = info["filepath"].text();
  if (name.ends_with(".txt")) name.remove_suffix(4);
  return DataReader::requireDataByNameIdAndKey("DataFile", "terrain/" + std::string(name), "Content");
}

const WOFAtlas& WOFAtlas::get() {
  static const WOFAtlas atlas;
  return atlas;
}

WOFAtlas::WOFAtlas() : _fog(WOFFogLuaReader::read(Value::map({{"id", kMapId}}))) {
  const Value terrain =
      WOFTerrainLuaReader::read(Value::map({{"filepath", DataReader::requireRecordById("WOFMap", kMapId)["Terrain"]}}));
  _dimension = {static_cast<int>(terrain["rows"][0].text().size()), static_cast<int>(terrain["rows"].size())};
  for (const Value& row : terrain["rows"].items())
    for (const char letter : row.text())
      _places.push_back({.terrainId = terrain["legend"][std::string(1, letter)].asText()});
  for (const auto& [id, pos] : terrain["buildings"].entries()) placeBuilding(id, WOFCell::of(pos));
  for (const auto& [areaId, ranges] : _fog)
    for (const auto& [rangeId, cells] : ranges)
      for (const WOFCell cell : cells) {
        edit(cell).areaId = areaId;
        edit(cell).rangeId = rangeId;
      }
  _camps = terrain["camps"];
}

void WOFAtlas::placeBuilding(const std::string& id, WOFCell pos) {
  const Value& building = DataReader::requireRecordById("WOFStatic", id);
  if (building["Type"] == WOFBuildingType::kBase) _home = pos;
  for (const WOFCell cell : WOFContainGrid(pos, WOFSize::of(building["Size"]), _dimension)) {
    edit(cell).buildingId = id;
    edit(cell).buildingPos = pos;
  }
}

const Value& WOFAtlas::getTerrain(WOFCell cell) const {
  return DataReader::requireRecordById("WOFTerrain", at(cell).terrainId);
}

std::vector<WOFCell> WOFAtlas::getCovered(WOFCell cell) const {
  const Place& place = at(cell);
  if (place.buildingId.empty()) return {cell};
  return WOFContainGrid(place.buildingPos,
                        WOFSize::of(DataReader::getRecordById("WOFStatic", place.buildingId)["Size"]), _dimension);
}

std::vector<WOFCell> WOFAtlas::getApproaches(WOFCell cell) const {
  std::vector<WOFCell> cells;
  for (const WOFCell covered : getCovered(cell))
    for (const WOFCell next : WOFGetNeighbours(covered, _dimension))
      if (!WOFContainPos(cells, next)) cells.push_back(next);
  return cells;
}

bool WOFAtlas::areTouching(const std::string& areaId, const std::string& otherId) const {
  for (const auto& [rangeId, cells] : _fog.at(areaId))
    for (const auto [x, y] : cells)
      for (const WOFCell next : {WOFCell{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}})
        if (_dimension.contains(next) && at(next).areaId == otherId) return true;
  return false;
}
