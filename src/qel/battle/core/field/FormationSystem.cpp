/*
 * Moves fighters on and off the field and counts in _standing who still holds out for each side.
 * Death has two stages: excludeDeadFighters sorts dying units into _dead or _reviving and tells
 * the listeners, then removeTheDead frees the cells of the former and arouseRevivingFighters
 * brings back the latter. Flight is also split: flee hides the unit at once, and update takes it
 * off when its time has come.
 */
#include "qel/battle/core/field/FormationSystem.h"

#include <algorithm>

#include "foundation/Log.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

namespace {

using UnitSpan = std::span<BattleFighter* const>;

bool has(const SmallList<BattleFighter*, 12>& units, const BattleFighter& unit) {
  return std::find(units.begin(), units.end(), &unit) != units.end();
}

}  // namespace

BattleFighter* FormationSystem::spawn(BattlePlayer& player, const FighterData& data, int cellNo, const char* how) {
  const BattleField& field = _context.field;
  // The loop stops as soon as cellNo is empty. If cells 1 and 3 are taken and 3 is wanted, it ends
  // with 2. On a full side cellNo stays taken, which the next test catches.
  for (int cell = 1; !field.isEmptyCell(player.getSide(), cellNo) && cell <= field.getCapacity(); ++cell)
    if (field.isEmptyCell(player.getSide(), cell)) cellNo = cell;
  if (!field.isEmptyCell(player.getSide(), cellNo)) {
    logWarning("battle: no place left on the field for {} of {}", data.id, player.getId());
    return nullptr;
  }
  // The fighter is created only once a cell is certain, so a failed spawn leaves none with the
  // player.
  BattleFighter& unit = player.addFighter(data);
  _context.field.enter(unit, player.getSide(), cellNo);
  ++_standing[player.getSide()];
  _context.skillSystem->setupTriggersForActor(unit, unit.getAllSkills());
  if (_context.recorder) {
    NewUnitRecord record;
    // Fills only the base part of the record; its own fields follow.
    static_cast<UnitDescription&>(record) = unit.describe();
    record.player = player.getId();
    record.breakCost = unit.getBreakEnergyCost();
    record.how = how;
    _context.recorder.record(unit, std::move(record));
  }
  return &unit;
}

// Sent once for the whole group, after all its units have entered, so a listener finds them all in
// place.
void FormationSystem::announceSpawned(BattlePlayer& player, UnitSpan units) {
  player.setTeamChanged(true);
  _context.eventCenter->dispatchEvent(BattleEvent::kFightersSpawned, {.player = &player, .units = units});
}

void FormationSystem::spawnNextWave(BattlePlayer& player) {
  const WaveData& wave = player.nextWave();
  if (_context.recorder) {
    const int count = static_cast<int>(player.getData().waves.size());
    _context.recorder.record(player, WaveComingRecord{wave.hpTiers, wave.danger, player.getWave(), count});
  }
  SmallList<const FormationEntry*, 12> entries;
  for (const FormationEntry& entry : wave.formation) entries.push_back(&entry);
  // The order decides who gets a contested cell. On an empty side, entries for 2, 2 and 3 land on
  // 2, 1 and 3.
  std::stable_sort(entries.begin(), entries.end(),
                   [](const FormationEntry* a, const FormationEntry* b) { return a->pos < b->pos; });
  SmallList<BattleFighter*, 12> units;
  for (const FormationEntry* entry : entries)
    if (BattleFighter* unit = spawn(player, entry->fighter, entry->pos, player.getWave() == 1 ? "START" : "WAVE"))
      units.push_back(unit);
  announceSpawned(player, {units.begin(), units.end()});
}

BattleFighter* FormationSystem::spawnSubstitute(BattlePlayer& player, const FighterData& data, int cellNo) {
  BattleFighter* unit = spawn(player, data, cellNo, "SUBSTITUTE");
  // The span points to the local variable, so listeners must not keep it after the event.
  if (unit) announceSpawned(player, {&unit, 1});
  return unit;
}

void FormationSystem::excludeDeadFighters() {
  SmallList<BattleFighter*, 12> dead;
  int revivingCount = 0;
  for (BattleFighter& unit : Units(_context.field, _context.field.getUnits())) {
    // The dead stay on their cells for a while, so a later call meets them again. Without this
    // test they would be subtracted from _standing twice.
    if (!unit.isDying() || has(_dead, unit) || has(_reviving, unit)) continue;
    dead.push_back(&unit);
    (unit.isReviving() ? _reviving : _dead).push_back(&unit);
    // A flag counts as 0 or 1 here. If three units die and one of them will be revived, _standing
    // falls by 2 in all.
    _standing[unit.getSide()] -= !unit.isReviving();
    revivingCount += unit.isReviving();
    unit.getOwner().setTeamChanged(true);
  }
  if (dead.empty()) return;
  const UnitSpan units(dead.begin(), dead.end());
  _context.eventCenter->dispatchEvent(BattleEvent::kFightersWillDie, {.units = units});
  if (_context.recorder)
    for (const BattleFighter* unit : dead) _context.recorder.record(*unit, DiedRecord{unit->isReviving()});
  _context.eventCenter->dispatchEvent(BattleEvent::kFightersDied, {.units = units, .revivingCount = revivingCount});
}

void FormationSystem::removeTheDead() {
  for (BattleFighter* unit : _dead) _context.field.leave(*unit);
  _dead.clear();
}

bool FormationSystem::arouseRevivingFighters() {
  if (_reviving.empty()) return false;
  // The event's span refers to this local list, so changes to _reviving can't disturb it.
  // _standing needs no change, as these units were never subtracted.
  const SmallList<BattleFighter*, 12> revived = std::move(_reviving);
  for (BattleFighter* unit : revived) {
    unit->revive();
    unit->getOwner().setTeamChanged(true);
    if (_context.recorder) {
      const auto hp = static_cast<int64_t>(unit->getHealth().getHp());
      _context.recorder.record(*unit, RevivedRecord{hp, unit->getRage().getRp(), unit->getRevivedTimes()});
    }
  }
  _context.eventCenter->dispatchEvent(BattleEvent::kFightersRevived, {.units = {revived.begin(), revived.end()}});
  return true;
}

void FormationSystem::flee(BattleFighter& unit, int ms, int workId) {
  // This also ignores a second call for a unit that is fleeing already, since it is hidden by
  // then.
  if (!unit.getCell() || !unit.isVisible() || unit.isDying()) return;
  BattleFighter* const fleeing = &unit;
  // Sent while the unit is still visible, so listeners can still reach it.
  _context.eventCenter->dispatchEvent(BattleEvent::kFightersWillLeave, {.units = {&fleeing, 1}});
  unit.setIsVisible(false);
  if (_context.recorder) _context.recorder.record(unit, LeftRecord{workId, ms});
  // At logic time 5000 with 800 ms, the unit leaves in the first update at 5800 or later. Until
  // then it keeps its cell and counts in _standing.
  _fleeing.push_back({&unit, _context.coreBattleLogic->getLogicTime() + ms});
}

void FormationSystem::update() {
  for (int i = 0; i < _fleeing.size(); ++i) {
    if (_fleeing[i].leavesAt > _context.coreBattleLogic->getLogicTime()) continue;
    BattleFighter* const unit = _fleeing[i].unit;
    // The entry goes before the event is sent. Stepping back makes the loop look at this index
    // again, where the next entry is now.
    _fleeing.erase(i--);
    if (!unit->getCell()) continue;  // the unit died while it fled, and has left the field already
    _context.field.leave(*unit);
    --_standing[unit->getSide()];
    unit->getOwner().setTeamChanged(true);
    _context.eventCenter->dispatchEvent(BattleEvent::kFightersLeft, {.units = {&unit, 1}});
  }
}
