/*
 * Carries a player's map through a season. Due tasks are finished one after another, each at its
 * own end time and not at the time of the visit, so a late visit gives the same result as an early
 * one. `finish` and `cancel` choose by task type: marches go to `MapMarches`, the rest is handled
 * here. The land's yield must be settled before land or research changes, and `renew` must follow
 * the change.
 */
#include "server/features/contests/wof/MapSeason.h"

#include <string>

#include "database/DataReader.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/battle/BattleReports.h"
#include "server/core/Call.h"
#include "server/features/contests/wof/MapMarches.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"

void MapSeason::catchUp(Record& player) {
  const int64_t nowMs = player.getServer().nowMs(), endMs = getInfo(player)["endTime"].asInt();
  const bool isOver = hasEntered(player) && endMs <= nowMs;
  if (!isOver && !MapTasks(player).findDue(nowMs)) return;
  MapSeason season(player);
  if (isOver) {
    // A task that ends together with the season comes too late. With `endMs` at 5000, tasks up to
    // 4999 are finished here, and one that ends at 5000 is dropped by `end` unless it is research.
    season.finishUpTo(endMs - 1);
    season.end(endMs);
  }
  season.finishUpTo(nowMs);
  player.getServer().push(player.getId(), WOFPush::kPlayerDiff);
}

void MapSeason::begin() {
  GameServer& server = _player.getServer();
  const CalendarPhase season = Calendar::require(server, "WOF_Season");
  // Must be read before the map's entry is written below. `end` only sets the entry's `seasonId`
  // to 0, so a later season still finds an entry and gives no second gift.
  const bool isFirst = !getInfo(_player);
  _player.set({"playerForce", "mapInfos", WOFGameMode::kPVE},
              Value::map({{"seasonId", season.run}, {"endTime", season.runEnd * 1000}, {"rid", _player.getId()}}));
  // Adds only what is missing, as research from earlier seasons keeps its level.
  for (const std::string& id : DataReader::getKeysOfTable("WOFTech"))
    if (!_player["playerForce"]["techs"].has(id))
      _player.set({"playerForce", "techs", id}, Value::map({{"id", id}, {"level", 0}}));
  _force.callHome();
  _land.layOut(server.nowMs());
  if (!isFirst) return;
  Payout::give(_player, WOFRules::getSetting("StartGift"));
  _force.fillWithStrongest(1, WOFRules::kTeamSize);
  if (_land.getRecord()["isVeteran"].isOn()) giveVeteransLead(server.nowMs());
}

void MapSeason::giveVeteransLead(int64_t nowMs) {
  constexpr WOFCell kFort{6, 4}, kWon[] = {{5, 3}, {6, 3}, {7, 3}},
                                 kHeld[] = {{5, 2}, {6, 2}, {5, 4}, kFort, {5, 5}, {4, 5}, {3, 5}};
  // These cells aren't in `kHeld`, so they have to be won. The battles are dated 30, 20 and 10
  // minutes back for x = 5, 6 and 7, which puts their reports in order.
  for (const WOFCell cell : kWon) MapMarches(_player).fight(1, cell, -cell.x, nowMs - (8 - cell.x) * 600'000);
  for (const WOFCell cell : kHeld) _land.take(cell);
  _land.buildFort(kFort, "Lookout");
  _force.callHome();
  _force.setLocation(1, kFort);
  _force.fillWithStrongest(2, 3);
  if (const auto heroIds = _force.getHeroIds(2); !heroIds.empty()) _force.setHp(heroIds.front(), 600);
  for (const char* techId : {"Teams", "Attack", "Yield"}) _player.set({"playerForce", "techs", techId, "level"}, 1);
  // The research begun below is for level 4, and `finish` adds 1 to the level, so it has to stand
  // at 3 until then.
  _player.set("playerForce.techs.Yield.level", 3);
  _tasks.begin(WOFScheduleTaskType::kTech, nowMs, WOFRules::getTechLevel("Yield", 4)["CD"].asInt() * 1000,
               Value::map({{"techId", "Yield"}}));
  for (const char* itemId : {"IR_WOF", "IR_Stone", "IR_Forage"}) Inventory::give(_player, itemId, 3000);
}

void MapSeason::finishUpTo(int64_t timeMs) {
  while (const Value task = _tasks.findDue(timeMs)) finish(task, task["endTime"].asInt());
}

void MapSeason::finish(const Value& task, int64_t nowMs) {
  using enum WOFScheduleTaskType;
  // Pays for the time up to `nowMs` with the land and research as they were, before the switch
  // changes them.
  _land.settleYield(nowMs);
  _tasks.drop(task);
  const std::string heroId = task["heroId"].asText();
  switch (MapTasks::typeOf(task)) {
    case kCure: _force.setHp(heroId, _force.getHp(heroId) + task["cureDosage"].asInt()); break;
    case kInjury: break;
    case kTech: _player.add({"playerForce", "techs", task["techId"].text(), "level"}, 1); break;
    case kGiveUpGrid: _land.release(WOFCell::of(task["pos"])); break;
    case kBuildFort: _land.buildFort(WOFCell::of(task["pos"]), task["name"].asText()); break;
    default: MapMarches(_player).arrive(task, nowMs);
  }
  renew();
}

void MapSeason::cancel(const Value& task, int64_t nowMs) {
  using enum WOFScheduleTaskType;
  const std::string techId = task["techId"].asText();
  switch (MapTasks::typeOf(task)) {
    case kExpedition:
    case kExplore:
    case kMoving: MapMarches(_player).recall(task, nowMs); break;
    case kCure:
      refundMapCosts(_player, WOFRules::getCureCost(task["cureDosage"].asInt()),
                     WOFRules::getSetting("HealCancelRefund").asNumber());
      break;
    case kTech:
      // The level rises only when research finishes, so the price paid was that of the next level:
      // at level 2, the cost of level 3.
      refundMapCosts(_player, WOFRules::getTechLevel(techId, _land.getStanding().getTechLevel(techId) + 1)["Cost"],
                     WOFRules::getSetting("TechCancelRefund").asNumber(0.8));
      break;
    case kBuildFort: refundMapCosts(_player, WOFRules::getSetting("FortCost"), 1); break;
    case kGiveUpGrid: break;
    default: throw Refusal{GS_NOT_USABLE};
  }
  _tasks.drop(task);
}

void MapSeason::renew() {
  _force.renew();
  _land.countTerritory();
}

// Ends the season for the player. Of all tasks only research goes on, since what it brings outlasts the season.
void MapSeason::end(int64_t endMs) {
  GameServer& server = _player.getServer();
  Record& map = _land.getRecord();
  _land.settleYield(endMs);
  // Counted before the map is cleared. It is also the index of the reward: 0 without a beaten
  // boss, 2 after two.
  const size_t beaten = map["bosses"].size();
  Mail::send(server, _player.getId(),
             {.configId = "WOFSeason",
              .customData = Value::map({{"bosses", beaten}}),
              .rewards = WOFRules::getSetting("SeasonReward")[beaten],
              .key = "wof" + getInfo(_player)["seasonId"].asText()});
  const Value reports = map["reports"], tasks = _tasks.getAll();
  for (const Value& report : reports.items()) BattleReports::drop(server, report["reportId"].asText());
  for (const auto& [id, task] : tasks.entries())
    if (MapTasks::typeOf(task) != WOFScheduleTaskType::kTech) _tasks.drop(task);
  map.clear();
  // From here on `hasEntered` is false, so the next visit makes a new map. The mail's key above
  // needs the old id.
  _player.set({"playerForce", "mapInfos", WOFGameMode::kPVE, "seasonId"}, 0);
  _player.set("playerForce.newReports", 0);
  _force.callHome();
  renew();
}
