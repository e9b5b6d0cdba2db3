/*
 * Answers the game's requests about the world map and registers them by number in
 * `kWOFOperations`. Most handlers run inside `onMap`, which settles the land before them and calls
 * `MapSeason::renew` after them, so a handler itself need do neither. A handler reads and checks
 * its fields, charges the price and then usually begins a task; the effect comes later, when
 * `MapSeason::finish` ends that task. Prices are therefore taken at the start, and
 * `MapSeason::cancel` decides what is given back.
 */
#include <algorithm>
#include <cmath>
#include <string>

#include "foundation/Json.h"
#include "foundation/Value.h"
#include "qel/battle/session/WOFBattleSession.h"
#include "qel/rules/StringChecker.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapForce.h"
#include "server/features/contests/wof/MapLand.h"
#include "server/features/contests/wof/MapMarches.h"
#include "server/features/contests/wof/MapSeason.h"
#include "server/features/contests/wof/MapTasks.h"
#include "server/player/Inventory.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"

namespace {

void requireSoloMode(const Call& call) { call.require(call["playMode"].asText() == WOFGameMode::kPVE); }

// Handles a request on the map. Before it the land's yield is paid, and after it everything is written that follows
// from its changes.
template <Value (*handle)(Call&)>
Value onMap(Call& call) {
  // The mode may be left out here, but if it is given, it must be the solo one. `enterMap` insists
  // on it.
  if (call["playMode"]) requireSoloMode(call);
  call.require(MapSeason::hasEntered(call.player), WOFCode::kNotEntered);
  MapLand land(call.player);
  land.settleYield(call.server.nowMs());
  land.scatterItems(call.server.nowMs());
  const Value answer = handle(call);
  MapSeason(call.player).renew();
  return answer;
}

// Comparing `pos` with the cell written back refuses a list that `WOFCell::of` had to alter in
// reading it. The second check keeps the cell on the map, so callers can look it up in the atlas.
WOFCell readCell(const Call& call, std::string_view name) {
  const Value& pos = call.list(name, 2);
  const WOFCell cell = WOFCell::of(pos);
  call.require(pos == cell.toValue() && WOFAtlas::get().getDimension().contains(cell));
  return cell;
}

int readTeamIndex(const Call& call) { return static_cast<int>(call.integer("teamIndex", 1, WOFRules::kTeamSlots)); }

Value readTask(const Call& call) {
  // A finished or cancelled task is dropped from the schedules, so its id is refused here as
  // unknown.
  const Value task = MapTasks(call.player).getAll()[call["taskId"].asText()];
  call.require(!task.isNothing(), WOFCode::kNoSuchTask);
  return task;
}

// Settings hold seconds, perhaps with a fraction: 1.5 becomes 1500.
int64_t getSettingMs(std::string_view name) { return std::lround(WOFRules::getSetting(name).asNumber() * 1000); }

// Does nothing itself. It lets `onMap` do its work before and after a handler when there is no
// other request to handle.
Value settleResources(Call&) { return {}; }

// Brings the player's map up to date, if the player has one. The game also asks for this between two seasons, to learn
// what a finished task has changed.
Value settleIfEntered(Call& call) {
  return MapSeason::hasEntered(call.player) ? onMap<settleResources>(call) : Value();
}

// Can't be registered inside `onMap`, which refuses players without a map. The map is made first,
// and `onMap` is then called from here.
Value enterMap(Call& call) {
  requireSoloMode(call);
  if (!MapSeason::hasEntered(call.player)) MapSeason(call.player).begin();
  // Runs before the answer is put together, so that the answer holds the settled yield and what
  // `renew` has written.
  onMap<settleResources>(call);
  const MapLand land(call.player);
  return Value::map({{"playerForce", call.player["playerForce"]},
                     {"mapInfo", MapSeason::getInfo(call.player)},
                     {"controlCells", land.describe(land.getOwnCells())},
                     {"mapUnlock", land.describeUnlocks()}});
}

Value queryRange(Call& call) {
  constexpr int kLongestSide = 20;
  const WOFSize size = WOFSize::of(call.list("range", 2));
  // Limits one answer to 20 * 20 = 400 cells and refuses sides of 0 or less.
  call.require(std::min(size.width, size.height) >= 1 && std::max(size.width, size.height) <= kLongestSide);
  const Value cells =
      MapLand(call.player).describe(WOFContainGrid(readCell(call, "pos"), size, WOFAtlas::get().getDimension()));
  return Value::map({{"mapQueryResult", Value::map({{"cells", cells}})}});
}

Value embattleMapTeam(Call& call) {
  const std::string index = std::to_string(readTeamIndex(call));
  // Wraps the one team as {index: team}, the form in which `switchMapTeams` gets several, so both
  // go through `arrange`.
  MapForce(call.player).arrange(Value::map({{index, call.map("teamJson")}}));
  return Value::map({{"team", call.player["playerForce"]["teams"][index]}});
}

Value switchMapTeams(Call& call) {
  MapForce(call.player).arrange(call.map("teamsJson"));
  return call.player["playerForce"]["teams"];
}

// Begins a cure of its own for each hero with a dosage above 0, so heroes of a team are cured side
// by side. Heroes left out or sent with 0 are skipped, but a request that cures nobody is refused.
Value cureTeam(Call& call) {
  const int team = readTeamIndex(call);
  MapForce force(call.player);
  MapTasks tasks(call.player);
  force.requireAtHome(team);
  bool isAnyCured = false;
  for (const auto& [heroId, asked] : call.map("cureDosage", WOFRules::kTeamSize).entries()) {
    call.require(std::ranges::count(force.getHeroIds(team), heroId) > 0 && asked.isNumber() && asked.asNumber() >= 0);
    // With 250 HP missing, a request for 400 gives 250, and one for 99.7 gives 99. The minimum is
    // taken before the cast, so that a huge number can't overflow it.
    const auto dosage = static_cast<int64_t>(std::min<double>(asked.asNumber(), force.getMissingHp(heroId)));
    if (dosage == 0) continue;
    // HP rises only when a cure ends. A second cure meanwhile would be paid for HP that the first
    // is already bringing back.
    call.require(!tasks.has(WOFScheduleTaskType::kCure, "heroId", heroId), WOFCode::kHeroBusy);
    chargeMapCosts(call.player, WOFRules::getCureCost(dosage));
    // `HealTime` is the time for one HP: at 1.5 seconds, a dosage of 200 takes 300,000 ms.
    tasks.begin(WOFScheduleTaskType::kCure, call.server.nowMs(), dosage * getSettingMs("HealTime"),
                Value::map({{"teamIndex", team}, {"heroId", heroId}, {"cureDosage", dosage}}));
    isAnyCured = true;
  }
  call.require(isAnyCured, WOFCode::kNothingToCure);
  return {};
}

Value cureTeamAtOnce(Call& call) {
  const int team = readTeamIndex(call);
  MapForce force(call.player);
  MapTasks tasks(call.player);
  force.requireAtHome(team);
  int64_t missing = 0, curing = 0;
  for (const std::string& heroId : force.getHeroIds(team)) {
    // Must be added up before the next line, which leaves nothing missing.
    missing += force.getMissingHp(heroId);
    force.setHp(heroId, force.getHp(heroId) + force.getMissingHp(heroId));
  }
  call.require(missing > 0, WOFCode::kNothingToCure);
  for (const WOFScheduleTaskType type : {WOFScheduleTaskType::kCure, WOFScheduleTaskType::kInjury})
    for (const Value& task : tasks.find(type, "teamIndex", team)) {
      // A running cure has been paid for but hasn't raised the HP yet, so its dosage is part of
      // `missing` too. For a hero who lacks 300 with a cure of 100 under way, the price is worked
      // out from 300 and 100.
      curing += task["cureDosage"].asInt();
      // If a cure stayed, `finish` would later add its dosage once more. `find` returns a list of
      // its own, so dropping tasks in this loop doesn't disturb it.
      tasks.drop(task);
    }
  chargeMapCosts(call.player, WOFRules::getCureAtOnceCost(missing, curing));
  return {};
}

// The type is a template argument because `onMap` takes a function that has no parameter but the
// call. Each type thus becomes a handler of its own in the table below.
template <StartOffType type>
Value startTeamOff(Call& call) {
  MapMarches(call.player).startOff(type, readTeamIndex(call), readCell(call, "targetPos"), call.server.nowMs());
  return {};
}

// Reads a cell that must belong to the player, without a home or boss on it, and without a task.
WOFCell readOwnFreeCell(const Call& call, std::string_view name) {
  const WOFCell cell = readCell(call, name);
  call.require(MapLand(call.player).owns(cell), WOFCode::kNotOwn);
  call.require(WOFAtlas::get().at(cell).buildingId.empty(), WOFCode::kNotPlain);
  call.require(!MapTasks(call.player).hasOneAt(cell), WOFCode::kCellBusy);
  return cell;
}

Value giveUpGrid(Call& call) {
  const WOFCell cell = readOwnFreeCell(call, "pos");
  // The cell stays the player's until the task ends, and only then does `MapSeason::finish`
  // release it.
  call.require(MapForce(call.player).countTeamsAt(cell) == 0, WOFCode::kFortHasTeams);
  MapTasks(call.player)
      .begin(WOFScheduleTaskType::kGiveUpGrid, call.server.nowMs(), getSettingMs("GiveUpTime"),
             Value::map({{"pos", cell.toValue()}}));
  return {};
}

Value beginFort(Call& call) {
  call.require(call["buildingId"] == WOFRules::kFortId);
  const WOFCell cell = readOwnFreeCell(call, "targetPos");
  const std::string name = call.text("buildingName", WOFRules::kLongestFortName);
  call.require(StringChecker::checkName(name) == NameProblem::kNone, WOFCode::kNameRefused);
  const MapLand land(call.player);
  MapTasks tasks(call.player);
  call.require(land.isPlain(cell), WOFCode::kNotPlain);
  // Forts under construction count as well, or several begun together could pass the limit. If
  // that were 5, four forts and one being built would leave no room.
  call.require(land.countOwnForts() + std::ssize(tasks.find(WOFScheduleTaskType::kBuildFort)) < WOFRules::kMostForts,
               WOFCode::kTooManyForts);
  chargeMapCosts(call.player, WOFRules::getSetting("FortCost"));
  // The name waits in the task, as the fort is built only when the task finishes.
  tasks.begin(WOFScheduleTaskType::kBuildFort, call.server.nowMs(), getSettingMs("FortTime"),
              Value::map({{"pos", cell.toValue()}, {"name", name}}));
  return {};
}

Value unlockMapArea(Call& call) {
  MapLand land(call.player);
  land.unlockArea(call.record("WOFArea", "areaId")["Id"].asText());
  return land.describeUnlocks();
}

Value unlockMapRange(Call& call) {
  MapLand land(call.player);
  land.unlockRange(call.record("WOFRange", "rangeId"));
  return land.describeUnlocks();
}

Value listMapReports(Call& call) {
  call.player.update("playerForce.newReports", 0);
  return Value::map({{"reports", MapMarches(call.player).getReports()}});
}

Value replayMapBattle(Call& call) {
  const std::string id = call.text("reportId");
  const Value reports = MapMarches(call.player).getReports();
  // Only reports in the player's own list can be replayed; any other id is refused before
  // `BattleReports` is asked.
  call.require(std::ranges::any_of(reports.items(), [&](const Value& report) { return report["reportId"] == id; }),
               GS_NO_SUCH_REPORT);
  const Value report = BattleReports::watch(call.player, id);
  // Sends the first course alone. The stage id is kept beside the courses in the report, so it is
  // copied in for the replay.
  return Value::map({{"battleData", writeJson(Value(report["courses"][0]).set("wofStageId", report["wofStageId"]))}});
}

Value cancelSchedule(Call& call) {
  MapSeason(call.player).cancel(readTask(call), call.server.nowMs());
  return {};
}

// At level 2 this is the record of level 3. At the top level there is no such record, and the
// result is nothing, which `upgradeTech` checks for.
const Value& getNextTechLevel(const Record& player, std::string_view techId) {
  return WOFRules::getTechLevel(techId, player["playerForce"]["techs"][techId]["level"].asInt32() + 1);
}

// Pays to finish research or a way back now; other tasks are refused. The price of research
// depends on its level alone, that of a way back on the time left.
Value speedUpSchedule(Call& call) {
  const Value task = readTask(call);
  const WOFScheduleTaskType type = MapTasks::typeOf(task);
  call.require(type == WOFScheduleTaskType::kTech || type == WOFScheduleTaskType::kExpeditionBack, GS_NOT_USABLE);
  // The price has to be read before `finish` raises the level, or it would be that of the level
  // after.
  if (type == WOFScheduleTaskType::kTech)
    Inventory::take(call.player, "IR_Diamond", getNextTechLevel(call.player, task["techId"].text())["CDCost"].asInt());
  else
    chargeMapCosts(call.player, WOFRules::getWayBackPrice(task["endTime"].asInt() - call.server.nowMs()));
  MapSeason(call.player).finish(task, call.server.nowMs());
  return {};
}

Value upgradeTech(Call& call) {
  const Value& techId = call.record("WOFTech", "techId")["Id"];
  const Value& next = getNextTechLevel(call.player, techId.text());
  const MapLand land(call.player);
  MapTasks tasks(call.player);
  // Has to come before the checks below, which read fields of `next`.
  call.require(!next.isNothing(), WOFCode::kTechAtTop);
  call.require(!WOFRules::findUnmet(next["Condition"], land.getStanding()), WOFCode::kConditionUnmet);
  // The same research can't run twice, since the level rises only at the end and both would be for
  // the same level. Without a `TechQueue` setting, a fourth research is refused while three run.
  call.require(!tasks.has(WOFScheduleTaskType::kTech, "techId", techId) &&
                   std::ssize(tasks.find(WOFScheduleTaskType::kTech)) < WOFRules::getSetting("TechQueue").asInt(3),
               WOFCode::kTechQueueFull);
  chargeMapCosts(call.player, next["Cost"]);
  // `CD` is in seconds, task times are in milliseconds.
  tasks.begin(WOFScheduleTaskType::kTech, call.server.nowMs(), next["CD"].asInt() * 1000,
              Value::map({{"techId", techId}}));
  return {};
}

Ref<DualPlayerBattleSession> makeMapSession(const Value& battle) {
  // The cast keeps the bits of a seed, so a negative one becomes a large number, and the same one
  // each time.
  return make<WOFBattleSession>(battle["stageId"].asText(), battle["playerData"],
                                static_cast<uint64_t>(battle["logicSeed"].asInt()),
                                static_cast<uint64_t>(battle["dataSeed"].asInt()));
}

// Only marks the veteran. The veteran's land is made at the first visit, so that its running tasks aren't over by then.
void markMapVeteran(Record& veteran) { MapLand(veteran).getRecord().set("isVeteran", true); }

}  // namespace

// 42701 and 42706 stand without `onMap` because they must also answer players who have no map;
// both call it themselves once there is one.
extern const Operations kWOFOperations = Operations()
                                             .lockedBy("WOF_System")
                                             .on(42701, enterMap)
                                             .on(42702, onMap<queryRange>)
                                             .on(42703, onMap<embattleMapTeam>)
                                             .on(42704, onMap<cureTeam>)
                                             .on(42705, onMap<cureTeamAtOnce>)
                                             .on(42706, settleIfEntered)
                                             .on(42707, onMap<startTeamOff<StartOffType::kExpedition>>)
                                             .on(42708, onMap<startTeamOff<StartOffType::kExplore>>)
                                             .on(42709, onMap<startTeamOff<StartOffType::kDispatch>>)
                                             .on(42710, onMap<giveUpGrid>)
                                             .on(42711, onMap<unlockMapArea>)
                                             .on(42712, onMap<unlockMapRange>)
                                             .on(42713, onMap<listMapReports>)
                                             .on(42714, onMap<cancelSchedule>)
                                             .on(42715, onMap<speedUpSchedule>)
                                             .on(42716, onMap<replayMapBattle>)
                                             .on(42717, onMap<beginFort>)
                                             .on(42718, onMap<switchMapTeams>)
                                             .on(42719, onMap<upgradeTech>)
                                             .on(Players::kCatchUp, MapSeason::catchUp)
                                             .on(Battles::kSession, "WOF", makeMapSession)
                                             .on(Shares::kVeteran, "wof", Shares::kModes, markMapVeteran);
