#include "qel/gameplay/contests/wof/model/map/WOFMap.h"

#include "qel/gameplay/contests/wof/model/map/WOFPrototypes.h"
#include "qel/rules/wof/WOFAtlas.h"

namespace {

constexpr Size kCellPicture{202, 102};

template <class T>
const T* findAt(const WOFVec2<T>& things, WOFCell cell) {
  const auto found = things.find(cell);
  return found == things.end() ? nullptr : &found->second;
}

}  // namespace

WOFMap::WOFMap() {
  _mapInf.setGridSize(kCellPicture);
  _mapInf.setDimension(WOFAtlas::get().getDimension());
  clear();
}

void WOFMap::clear() {
  _grids.clear();
  _buildings.clear();
  _items.clear();
  _areas.clear();
  _beatenBosses.clear();
  _areaUnlockRemain = 0;
  for (const auto& [areaId, ranges] : WOFAtlas::get().getFog()) {
    WOFArea& area = _areas.try_emplace(areaId, areaId).first->second;
    area.setState(WOFAreaState::kLock);
    for (const auto& [rangeId, cells] : ranges) area.addRange(rangeId, WOFRangeState::kLock);
  }
}

const WOFGrid* WOFMap::getMapGrid(WOFCell cell) const { return findAt(_grids, cell); }
const WOFItem* WOFMap::getItem(WOFCell cell) const { return findAt(_items, cell); }

const WOFBuilding* WOFMap::getMapBuilding(WOFCell cell) const {
  const WOFGrid* grid = getMapGrid(cell);
  return grid && grid->buildingPos ? findAt(_buildings, *grid->buildingPos) : nullptr;
}

bool WOFMap::isOwn(WOFCell cell) const {
  const WOFGrid* grid = getMapGrid(cell);
  return grid && grid->getOwner() == _mapInf.getRid();
}

std::vector<const WOFGrid*> WOFMap::getGridsByRid(const std::string& rid) const {
  std::vector<const WOFGrid*> grids;
  for (const auto& [cell, grid] : _grids)
    if (grid.getOwner() == rid) grids.push_back(&grid);
  return grids;
}

int WOFMap::getFortCount(const std::string& rid) const {
  int count = 0;
  for (const auto& [cell, building] : _buildings)
    count += building.getOwner() == rid && building.getType() == WOFBuildingType::kFort;
  return count;
}

std::optional<WOFMap::FogState> WOFMap::getAreaAndRangeState(WOFCell cell) const {
  if (!_mapInf.getDimension().contains(cell)) return {};
  const WOFAtlas::Place& place = WOFAtlas::get().at(cell);
  const auto area = _areas.find(place.areaId);
  if (area == _areas.end()) return {};
  return FogState{area->second.getState(), *area->second.getRange(place.rangeId)};
}

std::vector<const WOFArea*> WOFMap::getAreaDataByState(WOFAreaState state) const {
  std::vector<const WOFArea*> areas;
  for (const auto& [id, area] : _areas)
    if (area.getState() == state) areas.push_back(&area);
  return areas;
}

bool WOFMap::getIsBeatBoss(const std::string& bossId) const { return _beatenBosses.contains(bossId); }
int WOFMap::getBeatenBossCount() const { return static_cast<int>(_beatenBosses.size()); }

void WOFMap::syncMapInf(const Value& data) {
  const int64_t season = _mapInf.getSeasonId();
  _mapInf.sync(data);
  if (_mapInf.getSeasonId() != season) clear();
}

Value WOFMap::syncGrids(const Value& cells) {
  WOFPrototypeFactory* factory = WOFPrototypeFactory::getInstance();
  Value changes = Value::map();
  for (const Value& data : cells.items()) {
    const WOFCell cell = WOFCell::of(data["pos"]);
    if (!_mapInf.getDimension().contains(cell)) continue;
    WOFGrid& grid = _grids[cell];
    grid.logicPos = cell;
    grid.prototype = factory->getGridProto(WOFAtlas::get().at(cell).terrainId);
    grid.owner = data["owner"].asText();
    grid.guards = data["guards"];
    syncBuilding(grid, data["building"], changes);
    if (data.has("item"))
      _items[cell] = {cell, factory->getItemProto(data["item"].asText())};
    else if (_items.erase(cell) > 0)
      changes.edit("itemChanged").edit("del").add(cell.toValue());
  }
  return changes;
}

void WOFMap::syncBuilding(WOFGrid& grid, const Value& data, Value& changes) {
  grid.buildingPos.reset();
  if (data.isNothing()) {
    if (_buildings.erase(grid.logicPos) > 0) changes.edit("buildingChanged").edit("del").add(grid.logicPos.toValue());
    return;
  }
  const WOFCell pos = data.has("pos") ? WOFCell::of(data["pos"]) : grid.logicPos;
  grid.buildingPos = pos;
  if (const WOFBuilding* known = findAt(_buildings, pos); known && known->getOwner() != grid.owner)
    changes.edit("buildingChanged").edit("ownerChange").add(pos.toValue());
  _buildings[pos] = {pos, WOFPrototypeFactory::getInstance()->getBuildingProto(data["id"].asText()), grid.owner,
                     data["name"].asText()};
}

void WOFMap::syncAreas(const Value& states) {
  for (auto& [id, area] : _areas)
    if (states.has(id)) area.setState(static_cast<WOFAreaState>(states[id].asInt32()));
}

void WOFMap::syncRanges(const Value& states) {
  for (auto& [areaId, area] : _areas)
    for (auto& [id, state] : area.getRanges())
      if (states.has(id)) state = static_cast<WOFRangeState>(states[id].asInt32());
}

void WOFMap::syncUnLockInf(const Value& data) {
  syncAreas(data["changedAreas"]);
  syncRanges(data["changedRanges"]);
  setAreaUnlockRemain(data["areaUnlockRemain"].asInt32(_areaUnlockRemain));
  for (const auto& [bossId, isBeaten] : data["bosses"].entries()) _beatenBosses.insert(bossId);
}
