#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/core/Record.h"

// A player's world map in this season. The record "wofMap" holds what differs from `WOFAtlas`. Changes of cells are
// pushed to the player's game.
class MapLand {
 public:
  explicit MapLand(Record& player);

  Record& getRecord() const { return *_map; }
  // Makes a new map: the home, the first area, and the townsfolk's camps in the later ones.
  void layOut(int64_t nowMs);

  std::string getOwner(WOFCell cell) const { return getEntry(cell)["owner"].asText(); }
  bool owns(WOFCell cell) const { return getOwner(cell) == _player.getId(); }
  bool bordersOwnLand(WOFCell cell) const;
  std::vector<WOFCell> getOwnCells() const;
  bool hasFort(WOFCell cell) const { return getEntry(cell).has("fort"); }
  bool isPlain(WOFCell cell) const { return !hasFort(cell) && WOFAtlas::get().at(cell).buildingId.empty(); }
  int countOwnForts() const;
  std::string getItem(WOFCell cell) const { return getEntry(cell)["item"].asText(); }
  // Returns the id of the cell's guards in "WOFStage".
  std::string getStageId(WOFCell cell) const;
  // Returns the leader of those who hold the cell, as reports and tips show it. For guards that is {npc, rid}.
  Value describeGuards(WOFCell cell) const;

  // Makes the cell the player's own, a building with all of its cells. A fort on it is destroyed. Returns what the
  // player has found there, or the reward for the boss.
  Value take(WOFCell cell);
  void release(WOFCell cell);
  void buildFort(WOFCell cell, const std::string& name);
  Value pickUpItem(WOFCell cell);

  bool isOpen(WOFCell cell) const;
  WOFRules::Standing getStanding() const;
  // `unlockArea` and `unlockRange` refuse the call if the area, or the range of cells within an area, can't be opened
  // now.
  void unlockArea(const std::string& areaId);
  void unlockRange(const Value& range);

  // Pays what the land has yielded since the last call, but for no more than "WOF_PVE_YieldHours".
  void settleYield(int64_t nowMs);
  void scatterItems(int64_t nowMs);
  // Writes into the player's bag how many more plain cells the player may take.
  void countTerritory();

  Value describe(const std::vector<WOFCell>& cells) const;
  Value describeUnlocks() const;

 private:
  Value getEntry(WOFCell cell) const;
  void change(WOFCell cell, const Value& entry);
  void tell(const std::vector<WOFCell>& cells);
  Value describeCell(WOFCell cell) const;
  void openArea(const std::string& areaId);
  void settleTownsman(WOFCell camp, const std::string& rid);
  Value beatBoss(const std::string& bossId);
  double getBonus(std::string_view effectType) const;

  Record& _player;
  Ref<Record> _map;
};
