#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/core/Record.h"

// A player's map of this season: a record "wofMap" with what differs from the atlas. Changes of cells and fog are
// pushed to his game.
class MapLand {
 public:
  explicit MapLand(Record& player);

  Record& getRecord() const { return *_map; }
  // The home, the first area, and the townsfolk in the later ones.
  void layOut(int64_t nowMs);

  std::string getOwner(WOFCell cell) const { return getEntry(cell)["owner"].asText(); }
  bool owns(WOFCell cell) const { return getOwner(cell) == _player.getId(); }
  bool bordersOwnLand(WOFCell cell) const;
  std::vector<WOFCell> getOwnCells() const;
  bool hasFort(WOFCell cell) const { return getEntry(cell).has("fort"); }
  bool isPlain(WOFCell cell) const { return !hasFort(cell) && WOFAtlas::get().at(cell).buildingId.empty(); }
  int countOwnForts() const;
  std::string getItem(WOFCell cell) const { return getEntry(cell)["item"].asText(); }
  // The record of "WOFStage" that guards it.
  std::string getStageId(WOFCell cell) const;
  // Their lead, as reports and tips show it.
  Value describeGuards(WOFCell cell) const;

  // A building with all its cells; another's fort is razed. Gives what he finds there, and a boss's reward.
  Value take(WOFCell cell);
  void release(WOFCell cell);
  void buildFort(WOFCell cell, const std::string& name);
  Value pickUpItem(WOFCell cell);

  bool isOpen(WOFCell cell) const;
  WOFRules::Standing getStanding() const;
  // Both refuse what may not be opened now.
  void unlockArea(const std::string& areaId);
  void unlockRange(const Value& range);

  // Pays what the land has yielded since the last time.
  void settleYield(int64_t nowMs);
  void scatterItems(int64_t nowMs);
  // Writes into the bag how many more plain cells he may take.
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
