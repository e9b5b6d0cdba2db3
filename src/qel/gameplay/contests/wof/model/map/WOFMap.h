#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapInf.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

template <class T>
using WOFVec2 = std::map<WOFCell, T>;

// What the player knows of their map: the cells that they have seen, what stands there, and how far the fog has lifted.
class WOFMap : public Object {
 public:
  struct FogState {
    WOFAreaState area;
    WOFRangeState range;
    friend bool operator==(const FogState&, const FogState&) = default;
  };

  WOFMap();

  const WOFMapInf& getMapInf() const { return _mapInf; }
  const WOFVec2<WOFGrid>& getMapGrids() const { return _grids; }
  // Returns the buildings by their middle cells.
  const WOFVec2<WOFBuilding>& getMapBuildings() const { return _buildings; }
  const WOFVec2<WOFItem>& getItems() const { return _items; }
  // The next three return null for a cell that the player hasn't seen. The last two also do so if no building or item
  // is there. A building is found by any of its cells.
  const WOFGrid* getMapGrid(WOFCell cell) const;
  const WOFBuilding* getMapBuilding(WOFCell cell) const;
  const WOFItem* getItem(WOFCell cell) const;
  bool isOwn(WOFCell cell) const;
  std::vector<const WOFGrid*> getGridsByRid(const std::string& rid) const;
  int getFortCount(const std::string& rid) const;

  std::optional<FogState> getAreaAndRangeState(WOFCell cell) const;
  std::vector<const WOFArea*> getAreaDataByState(WOFAreaState state) const;
  int getAreaUnlockRemain() const { return _areaUnlockRemain; }
  void setAreaUnlockRemain(int count) { _areaUnlockRemain = count; }
  bool getIsBeatBoss(const std::string& bossId) const;
  int getBeatenBossCount() const;

  // Takes over the map's owner and season. A new season empties the map.
  void syncMapInf(const Value& data);
  // Replaces the cells that `cells` lists. Returns {`itemChanged` {`del`}, `buildingChanged` {`del`, `ownerChange`}},
  // which are lists of [x, y].
  Value syncGrids(const Value& cells);
  void syncAreas(const Value& states);
  void syncRanges(const Value& states);
  void syncUnLockInf(const Value& data);

 private:
  void clear();
  void syncBuilding(WOFGrid& grid, const Value& data, Value& changes);

  WOFMapInf _mapInf;
  WOFVec2<WOFGrid> _grids;
  WOFVec2<WOFBuilding> _buildings;
  WOFVec2<WOFItem> _items;
  std::map<std::string, WOFArea> _areas;
  std::set<std::string> _beatenBosses;
  int _areaUnlockRemain = 0;
};
