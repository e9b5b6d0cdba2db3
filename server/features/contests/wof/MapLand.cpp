/*
 * Keeps the player's map as a sparse record on top of the fixed atlas: a cell has an entry under
 * "cells" only while it has an owner, an item or a fort. Cells are written through change, and
 * methods that alter them during play then call tell, which pushes their new description. Opened
 * areas and ranges, beaten bosses and spare unlocks lie in the same record and decide what may be
 * opened next. layOut fills the record and has to come before the rest. settleYield pays for the
 * land owned at the time of the call, so it should run before land changes hands.
 */
#include "server/features/contests/wof/MapLand.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Call.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kHourMs = 3'600'000;

// The separator keeps cells apart: (1, 12) gives "1_12" and (11, 2) gives "11_2".
std::string keyOf(WOFCell cell) { return std::to_string(cell.x) + '_' + std::to_string(cell.y); }
const Value& getStatic(const std::string& id) { return DataReader::requireRecordById("WOFStatic", id); }

}  // namespace

MapLand::MapLand(Record& player)
    : _player(player), _map(player.getServer().getStore().findOrMake("wofMap", player.getId())) {}

// Writes the cells without a push. The yield starts with no fractions, and its clock starts now.
void MapLand::layOut(int64_t nowMs) {
  const WOFAtlas& atlas = WOFAtlas::get();
  _map->set("yield", Value::map({{"settledAt", nowMs}}));
  for (const auto& [areaId, ranges] : atlas.getFog())
    if (DataReader::getRecordById("WOFArea", areaId)["InitialUnlock"].isOn()) openArea(areaId);
  for (const WOFCell cell : atlas.getCovered(atlas.getHome())) change(cell, Value::map({{"owner", _player.getId()}}));
  const std::vector<std::string> townsfolk =
      Townsfolk::drawNearLevel(_player["level"].asInt(), atlas.getCamps().size());
  // Runs over the townsfolk drawn, who must not outnumber the camps; a camp without a townsman
  // stays without an owner.
  for (size_t i = 0; i < townsfolk.size(); ++i) settleTownsman(WOFCell::of(atlas.getCamps()[i]), townsfolk[i]);
  const Value& first = WOFRules::getSetting("FirstItem");
  change(WOFCell::of(first["pos"]), Value::map({{"item", first["id"]}}));
}

void MapLand::settleTownsman(WOFCell camp, const std::string& rid) {
  const Ref<Record> townsman = _player.getServer().findPlayer(rid);
  const Value wave = TeamRecord::fromValue(BattleTeams::getMainTeam(*townsman)).getWave(0);
  // The leader is saved as of now, and describeGuards goes on showing this copy, whereas a battle
  // for the cell uses the townsman's team at that time.
  _map->set({"townsfolk", rid}, MapForce::describeLead(*townsman, wave).set("combat", (*townsman)["combat"]));
  const Value held = Value::map({{"owner", rid}});
  change(camp, Value(held).set("fort", (*townsman)["nickname"]));
  // The townsman also holds the four cells next to the camp. For a camp at (10, 10) these are (11,
  // 10), (9, 10), (10, 11) and (10, 9), all without a fort.
  for (const auto [x, y] : {WOFCell{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) change({camp.x + x, camp.y + y}, held);
}

Value MapLand::getEntry(WOFCell cell) const { return (*_map)["cells"][keyOf(cell)]; }

// Replaces the whole entry, so whatever the caller doesn't pass on is gone. An empty entry is
// erased, which lets scatterItems take a missing entry for a free cell. "pos" is saved along, so
// that getOwnCells needn't parse keys. Pushing the change is up to the caller.
void MapLand::change(WOFCell cell, const Value& entry) {
  if (entry.empty()) return _map->erase({"cells", keyOf(cell)});
  _map->set({"cells", keyOf(cell)}, Value(entry).set("pos", cell.toValue()));
}

// Describes the cells as they are now, so it must follow the changes.
void MapLand::tell(const std::vector<WOFCell>& cells) {
  _player.getServer().push(_player.getId(), WOFPush::kCellsChange,
                           Value::map({{"cellsChange", Value::map({{"d", describe(cells)}})}}));
}

bool MapLand::bordersOwnLand(WOFCell cell) const {
  return std::ranges::any_of(WOFAtlas::get().getApproaches(cell), [this](WOFCell next) { return owns(next); });
}

std::vector<WOFCell> MapLand::getOwnCells() const {
  std::vector<WOFCell> own;
  const Value cells = (*_map)["cells"];
  for (const auto& [key, entry] : cells.entries())
    if (entry["owner"].text() == _player.getId()) own.push_back(WOFCell::of(entry["pos"]));
  return own;
}

int MapLand::countOwnForts() const {
  return static_cast<int>(std::ranges::count_if(getOwnCells(), [this](WOFCell cell) { return hasFort(cell); }));
}

// A building's army guards each of its cells; elsewhere the terrain decides.
std::string MapLand::getStageId(WOFCell cell) const {
  const std::string& buildingId = WOFAtlas::get().at(cell).buildingId;
  return (buildingId.empty() ? WOFAtlas::get().getTerrain(cell) : getStatic(buildingId))["Army"].asText();
}

Value MapLand::describeGuards(WOFCell cell) const {
  const std::string owner = getOwner(cell);
  if (owner.empty()) return Value::map({{"npc", 1}, {"rid", getStageId(cell)}});
  // The player has no entry among the townsfolk, so this must be asked before the cell becomes the
  // player's own.
  return (*_map)["townsfolk"][owner];
}

Value MapLand::take(WOFCell cell) {
  const std::string& bossId = WOFAtlas::get().at(cell).buildingId;
  // The find has to be collected first, because the loop below overwrites the entry and the item
  // with it.
  Value rewards = bossId.empty() ? pickUpItem(cell) : beatBoss(bossId);
  const std::vector<WOFCell> cells = WOFAtlas::get().getCovered(cell);
  for (const WOFCell covered : cells) change(covered, Value::map({{"owner", _player.getId()}}));
  tell(cells);
  return rewards;
}

Value MapLand::beatBoss(const std::string& bossId) {
  _map->set({"bosses", bossId}, true);
  // A boss earns one more unlock, but no more than there are areas left to open. With 6 areas, 4
  // open and 1 unlock unused, 5 is below 6 and one is added; at the next boss 4 + 2 reaches 6 and
  // none is.
  const size_t spokenFor = (*_map)["areas"].size() + static_cast<size_t>((*_map)["unlocks"].asInt());
  if (spokenFor < WOFAtlas::get().getFog().size()) _map->add("unlocks", 1);
  _player.getServer().push(_player.getId(), WOFPush::kUnlockInfo, describeUnlocks());
  return Payout::give(_player, getStatic(bossId)["Reward"]);
}

void MapLand::release(WOFCell cell) {
  change(cell, {});
  tell({cell});
}

void MapLand::buildFort(WOFCell cell, const std::string& name) {
  // Starts from the present entry, so that the owner is kept.
  change(cell, getEntry(cell).set("fort", name));
  tell({cell});
}

// Gives an empty list if there is no item, so take can call it for any cell without a building.
// Entries for items are laid down with nothing else in them, so the whole entry can go, which
// frees the cell for scatterItems.
Value MapLand::pickUpItem(WOFCell cell) {
  const std::string itemId = getItem(cell);
  if (itemId.empty()) return Value::list();
  change(cell, {});
  tell({cell});
  return Payout::give(_player, DataReader::requireRecordById("WOFItem", itemId)["Reward"]);
}

bool MapLand::isOpen(WOFCell cell) const { return (*_map)["ranges"].has(WOFAtlas::get().at(cell).rangeId); }

// The functions capture `this` and read the map when called, so the result must not outlive this
// object.
WOFRules::Standing MapLand::getStanding() const {
  return {[this](const std::string& bossId) { return (*_map)["bosses"].has(bossId); },
          [this](WOFCell cell) { return owns(cell); },
          [this](const std::string& techId) {
            return _player.get({"playerForce", "techs", techId, "level"}).asInt32();
          }};
}

// Opens just those ranges of the area that are marked as open from the start; the others wait for
// unlockRange. It spends no unlock, so layOut can use it for the first areas.
void MapLand::openArea(const std::string& areaId) {
  _map->set({"areas", areaId}, WOFAreaState::kUnlock);
  for (const auto& [rangeId, cells] : WOFAtlas::get().getFog().at(areaId))
    if (DataReader::getRecordById("WOFRange", rangeId)["InitialUnlock"].isOn())
      _map->set({"ranges", rangeId}, WOFRangeState::kUnlock);
}

void MapLand::unlockArea(const std::string& areaId) {
  const Value unlocks = describeUnlocks();
  // An area that is open already has the state kUnlock, and one that touches no open area isn't in
  // the list, so both are refused.
  Parameters::require(
      unlocks["areaUnlockRemain"].asInt() > 0 && unlocks["changedAreas"][areaId] == WOFAreaState::kAbleToUnLock,
      WOFCode::kCannotUnlock);
  _map->add("unlocks", -1);
  openArea(areaId);
}

void MapLand::unlockRange(const Value& range) {
  // The first cell stands for the whole range, both for its area and for whether it is open.
  const WOFCell cell = WOFCell::of(range["Cell"][0]);
  Parameters::require(!isOpen(cell) && (*_map)["areas"].has(WOFAtlas::get().at(cell).areaId), WOFCode::kCannotUnlock);
  Parameters::require(!WOFRules::findUnmet(range["Condition"], getStanding()), WOFCode::kConditionUnmet);
  chargeMapCosts(_player, range["Cost"]);
  _map->set({"ranges", range["Id"].text()}, WOFRangeState::kUnlock);
}

double MapLand::getBonus(std::string_view effectType) const {
  return WOFRules::getTechBonus(_player["playerForce"]["techs"], effectType);
}

// Pays whole units and carries the rest over in "fractions". With 1.5 hours and a bonus of 0.2 the
// share is 1.8; a cell that yields 3 an hour gives 5.4, and with 0.7 carried over that makes 6.1,
// so 6 are paid and 0.1 stays. Time beyond the cap is lost, since the clock is set to now.
void MapLand::settleYield(int64_t nowMs) {
  Value yield = (*_map)["yield"];
  const int64_t passedMs =
      std::min(nowMs - yield["settledAt"].asInt(), WOFRules::getSetting("YieldHours").asInt() * kHourMs);
  if (passedMs <= 0) return;
  const double share = static_cast<double>(passedMs) / kHourMs * (1 + getBonus("WOFYield"));
  Value due = yield["fractions"];
  for (const WOFCell cell : getOwnCells())
    for (const Value& resource : WOFAtlas::get().getTerrain(cell)["Resources"].items())
      due.set(resource["id"].text(), due[resource["id"].text()].asNumber() + resource["amount"].asNumber() * share);
  for (const auto& [itemId, amount] : due.entries()) {
    // The small addend makes up for rounding: 2.9999999 pays 3. The fraction then falls slightly
    // below zero, and the next settlement evens it out.
    const auto whole = static_cast<int64_t>(amount.asNumber() + 1e-6);
    Inventory::give(_player, itemId, whole);
    yield.edit("fractions").set(itemId, amount.asNumber() - whole);
  }
  _map->set("yield", yield.set("settledAt", nowMs));
}

// Once a day, puts new items onto free cells near the player's land, in place of those that were picked up.
void MapLand::scatterItems(int64_t nowMs) {
  const int64_t day = Calendar::at("Day", nowMs / 1000).run;
  if ((*_map)["itemDay"] == day) return;
  _map->set("itemDay", day);
  const WOFAtlas& atlas = WOFAtlas::get();
  // A set, because the surroundings of neighbouring cells overlap and each cell must count once,
  // both for items lying there and for the draw.
  std::set<WOFCell> near;
  for (const WOFCell own : getOwnCells())
    for (const WOFCell cell : WOFContainGrid(own, {5, 5}, atlas.getDimension())) near.insert(cell);
  std::vector<WOFCell> free, chosen;
  int64_t missing = WOFRules::getSetting("ItemsPerDay").asInt();
  for (const WOFCell cell : near) {
    // Items still lying nearby count towards the day's number: with 5 a day and 2 left over, 3 are
    // added. The number may drop below zero, and then the loop doesn't run.
    if (!getItem(cell).empty()) --missing;
    if (!getEntry(cell) && isPlain(cell) && isOpen(cell) && atlas.isPassable(cell)) free.push_back(cell);
  }
  const std::vector<std::string> kinds = DataReader::getKeysOfTable("WOFItem");
  Random random = Townsfolk::getRandom(_player.getId(), "wofItems", day);
  for (; missing > 0 && !free.empty(); --missing) {
    const auto drawn = free.begin() + random.random(0, std::ssize(free) - 1);
    change(*drawn, Value::map({{"item", kinds[static_cast<size_t>(random.random(0, std::ssize(kinds) - 1))]}}));
    // The cell must be noted before erase, which invalidates `drawn`. Erasing it keeps a cell from
    // being drawn twice.
    chosen.push_back(*drawn);
    free.erase(drawn);
  }
  tell(chosen);
}

// Each own cell without a building uses up one, even if it has a fort, while forts and buildings
// add to the allowance. A bonus of 20, 12 such cells and one fort worth 5 leave 13. The saved
// count is what attacks are checked against, so it must be renewed after land changes.
void MapLand::countTerritory() {
  int64_t left = std::lround(getBonus("WOFTerritory"));
  for (const WOFCell cell : getOwnCells()) {
    const WOFAtlas::Place& place = WOFAtlas::get().at(cell);
    if (place.buildingId.empty()) --left;
    if (hasFort(cell)) left += getStatic(WOFRules::kFortId)["Territory"].asInt();
    // A building covers several cells but counts once, at its own position.
    if (!place.buildingId.empty() && place.buildingPos == cell)
      left += getStatic(place.buildingId)["Territory"].asInt();
  }
  _player.update({"bag", "items", WOFRules::kTerritory, "count"}, std::max<int64_t>(left, 0));
}

Value MapLand::describe(const std::vector<WOFCell>& cells) const {
  Value described = Value::list();
  for (const WOFCell cell : cells) described.add(describeCell(cell));
  return described;
}

Value MapLand::describeCell(WOFCell cell) const {
  const WOFAtlas::Place& place = WOFAtlas::get().at(cell);
  const Value entry = getEntry(cell);
  Value described = Value::map({{"pos", cell.toValue()}});
  if (entry["owner"]) described.set("owner", entry["owner"]);
  if (entry["fort"]) described.set("building", Value::map({{"id", WOFRules::kFortId}, {"name", entry["fort"]}}));
  if (!place.buildingId.empty())
    described.set("building", Value::map({{"id", place.buildingId}, {"pos", place.buildingPos.toValue()}}));
  // Under fog the player sees owners and buildings, but neither items nor guards.
  if (!isOpen(cell)) return described;
  if (entry["item"]) described.set("item", entry["item"]);
  if (entry["owner"].text() != _player.getId() && WOFAtlas::get().isPassable(cell))
    described.set("guards", describeGuards(cell));
  return described;
}

Value MapLand::describeUnlocks() const {
  const WOFAtlas& atlas = WOFAtlas::get();
  const Value open = (*_map)["areas"];
  Value areas = open;
  for (const auto& [areaId, ranges] : atlas.getFog())
    for (const auto& [openId, state] : open.entries())
      if (!areas.has(areaId) && atlas.areTouching(areaId, openId)) areas.set(areaId, WOFAreaState::kAbleToUnLock);
  return Value::map({{"changedAreas", areas},
                     {"changedRanges", (*_map)["ranges"]},
                     {"areaUnlockRemain", (*_map)["unlocks"].asInt()},
                     {"bosses", (*_map)["bosses"]}});
}
