/*
 * Sends teams across the map and settles what happens when they get there. startOff checks the
 * order and begins a task, and arrive takes that task once its time is up. An attack or a search
 * for an item is settled at the target and begins a second task for the way back, which carries
 * the outcome. A team's location stays at its starting point until a trip ends there or at a new
 * post, so the next march starts from the right cell.
 */
#include "server/features/contests/wof/MapMarches.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/world/Townsfolk.h"

void MapMarches::startOff(StartOffType type, int team, WOFCell target, int64_t nowMs) {
  Parameters::require(_force.isUnlocked(team), WOFCode::kTeamLocked);
  Parameters::require(!_force.getWave(team).empty(), WOFCode::kTeamEmpty);
  const WOFTeamState state = _force.getState(team);
  // kMovement is let through for teams that rest in a fort. As getState reports the same for a
  // team that is moving, isOnTheWay has to sort those out.
  Parameters::require((state == WOFTeamState::kIdle || state == WOFTeamState::kMovement) && !_force.isOnTheWay(team),
                      WOFCode::kTeamBusy);
  if (type == StartOffType::kDispatch) return dispatch(team, target, nowMs);

  requireReach(target);
  const bool isAttack = type == StartOffType::kExpedition;
  if (const int problem = isAttack ? findAttackProblem(target) : 0) throw Refusal{problem};
  Parameters::require(isAttack || !_land.getItem(target).empty(), WOFCode::kNoItem);
  // Comes after the checks, so a refused target costs no stamina. Moves between posts have
  // branched off above and cost none at all.
  _force.spendStamina(team, nowMs);
  Deeds::note(_player, "mapMarched");
  march(isAttack ? WOFScheduleTaskType::kExpedition : WOFScheduleTaskType::kExplore, team, target, nowMs);
}

// dispatch applies this to the player's own forts as well, so owning a fort isn't enough to reach
// it.
void MapMarches::requireReach(WOFCell target) const {
  Parameters::require(_land.isOpen(target), WOFCode::kUnderFog);
  Parameters::require(_land.bordersOwnLand(target), WOFCode::kOutOfReach);
  Parameters::require(WOFAtlas::get().isPassable(target), WOFCode::kImpassable);
}

// Returns 0 if the attack may go ahead. Cells of a building need no spare territory, in line with
// MapLand::countTerritory, which doesn't charge for them. It is asked at the start and again on
// arrival: two teams can set out for the last free place, and the later one may find it used up.
int MapMarches::findAttackProblem(WOFCell target) const {
  if (_land.owns(target)) return WOFCode::kOwnAlready;
  const bool isBoss = !WOFAtlas::get().at(target).buildingId.empty();
  return isBoss || Inventory::count(_player, WOFRules::kTerritory) > 0 ? 0 : WOFCode::kNoTerritory;
}

void MapMarches::dispatch(int team, WOFCell target, int64_t nowMs) {
  const WOFAtlas& atlas = WOFAtlas::get();
  const bool isHome = WOFContainPos(atlas.getCovered(atlas.getHome()), target);
  // Any cell of the home stands for its main cell. Without this the saved location would differ
  // from getHome(), and MapForce would take the team to be away.
  if (isHome) target = atlas.getHome();
  Parameters::require(target != _force.getLocation(team), WOFCode::kThereAlready);
  if (isHome) return march(WOFScheduleTaskType::kDispatch, team, target, nowMs);

  Parameters::require(_land.owns(target) && _land.hasFort(target), WOFCode::kNotOwn);
  requireReach(target);
  Parameters::require(!_tasks.hasOneAt(target), WOFCode::kCellBusy);
  // Teams on their way to the fort count too. With room for 3, two stationed and one coming, 3 < 3
  // fails and a fourth place isn't given.
  Parameters::require(
      _force.countTeamsAt(target) < DataReader::getRecordById("WOFStatic", WOFRules::kFortId)["Volume"].asInt(),
      WOFCode::kFortFull);
  march(WOFScheduleTaskType::kMoving, team, target, nowMs);
}

// The duration is fixed here from the speed of the moment; later changes of speed don't affect a
// march that has begun.
void MapMarches::march(WOFScheduleTaskType type, int team, WOFCell target, int64_t nowMs) {
  const WOFCell start = _force.getLocation(team);
  _tasks.begin(type, nowMs, WOFRules::getMarchMs(start, target, _force.getSpeed()),
               Value::map({{"teamIndex", team}, {"startPos", start.toValue()}, {"targetPos", target.toValue()}}));
}

// Turns a march around where it is, and the way back takes as long as the team has marched. From
// (10, 10) to (20, 14) in 60 s, recalled after 15 s, the share is 0.25 and the team stands at
// (12.5, 11). "startPos" needs whole cells and becomes (13, 11), while "startPoint" keeps the
// exact place. The task must end later than it starts, as the share divides by its length.
void MapMarches::recall(const Value& task, int64_t nowMs) {
  constexpr int64_t kGraceSeconds = 2;
  const int64_t marchedMs = nowMs - task["startTime"].asInt();
  // With a setting of 10 seconds, a recall is accepted up to 12 seconds after the start.
  Parameters::require(marchedMs <= (WOFRules::getSetting("RetreatTime").asInt() + kGraceSeconds) * 1000,
                      WOFCode::kTooLateToRecall);
  const double share = marchedMs / (task["endTime"].asNumber() - task["startTime"].asNumber());
  const WOFCell from = WOFCell::of(task["startPos"]), to = WOFCell::of(task["targetPos"]);
  const double x = from.x + (to.x - from.x) * share, y = from.y + (to.y - from.y) * share;
  _tasks.begin(WOFScheduleTaskType::kExpeditionBack, nowMs, marchedMs,
               Value::map({{"teamIndex", task["teamIndex"]},
                           {"startPos", Value::list({std::lround(x), std::lround(y)})},
                           {"startPoint", Value::list({x, y})},
                           {"targetPos", task["startPos"]}}));
}

// Expects a finished march, since other tasks have no "targetPos". For a way back the target is
// the cell that the team had set out from.
void MapMarches::arrive(const Value& task, int64_t nowMs) {
  const WOFScheduleTaskType type = MapTasks::typeOf(task);
  if (type == WOFScheduleTaskType::kExpedition || type == WOFScheduleTaskType::kExplore)
    return arriveAtTarget(task, nowMs);
  _force.setLocation(task["teamIndex"].asInt32(), WOFCell::of(task["targetPos"]));
  // Injuries begin only now that the team is back, not at the time of the battle. Trips without a
  // battle have no "fallen", so nothing happens here.
  for (const Value& heroId : task["fallen"].items())
    _tasks.begin(WOFScheduleTaskType::kInjury, nowMs, WOFRules::getSetting("InjuryTime").asInt() * 1000,
                 Value::map({{"teamIndex", task["teamIndex"]}, {"heroId", heroId}}));
}

void MapMarches::arriveAtTarget(const Value& task, int64_t nowMs) {
  const WOFCell target = WOFCell::of(task["targetPos"]);
  const bool isAttack = MapTasks::typeOf(task) == WOFScheduleTaskType::kExpedition;
  // Things may have changed during the march: the cell may be the player's by now, or the item
  // gone. The player is then told the code, and the team turns back without having done anything.
  const int problem = isAttack ? findAttackProblem(target) : _land.getItem(target).empty() ? WOFCode::kNoItem : 0;
  Value back =
      Value::map({{"teamIndex", task["teamIndex"]}, {"startPos", task["targetPos"]}, {"targetPos", task["startPos"]}});
  if (problem)
    _player.getServer().push(_player.getId(), WOFPush::kCommonError, Value::map({{"code", problem}}));
  else if (isAttack)
    back.set("fallen", fight(task["teamIndex"].asInt32(), target, task["id"].asInt(), nowMs));
  else
    back.set("found", _land.pickUpItem(target));
  // The way back takes as long as the way out.
  _tasks.begin(WOFScheduleTaskType::kExpeditionBack, nowMs, task["endTime"].asInt() - task["startTime"].asInt(), back);
}

Value MapMarches::makeBattle(int team, WOFCell cell) const {
  const std::string environment(GameEnvType::kWOF);
  Value health;
  // The battle takes health as a share of the full value: 6000 of 10000 hit points enter as 0.6.
  for (const std::string& heroId : _force.getHeroIds(team))
    health.set(heroId, _force.getHp(heroId) / WOFRules::getSetting("Hp").asNumber());
  const Value own = BattleTeams::build(_player, TeamRecord{{_force.getWave(team)}}.toValue(),
                                       {.environment = environment, .health = health});
  const std::string owner = _land.getOwner(cell);
  if (owner.empty())
    return Battles::make("WOF", Value::map({{"stageId", _land.getStageId(cell)}, {"playerData", own}}));
  // The cell belongs to a townsman, whose present main team defends it. No health is passed for
  // that team.
  const Ref<Record> townsman = _player.getServer().findPlayer(owner);
  return Battles::between(
      own, BattleTeams::build(*townsman, BattleTeams::getMainTeam(*townsman), {.environment = environment}), {});
}

// Fights for the cell, saves the wounds and the report, and hands over the cell after a victory.
// `chance` is the task's id, which ties the seeds to the player and this march. Returns the heroes
// who fell.
Value MapMarches::fight(int team, WOFCell cell, int64_t chance, int64_t nowMs) {
  Value battle = makeBattle(team, cell);
  Random random = Townsfolk::getRandom(_player.getId(), "wofBattle", chance);
  for (const char* seed : {"logicSeed", "dataSeed"}) battle.set(seed, random.random(1'000'000'000));
  const FoughtBattle fought = Battles::fight(battle);

  // Must be put together before take: afterwards the player owns the cell, and describeGuards no
  // longer finds the rival.
  Value report = Value::map({{"time", nowMs / 1000},
                             {"pos", cell.toValue()},
                             {"wofStageId", _land.getStageId(cell)},
                             {"win", fought.hasWon()},
                             {"own", MapForce::describeLead(_player, _force.getWave(team)).set("teamIndex", team)},
                             {"rival", _land.describeGuards(cell)}});
  report.set("hpLost", takeWounds(fought, team));
  if (fought.hasWon()) report.set("rewards", _land.take(cell));
  keepReport(fought, report);
  Value fallen = Value::list();
  // Goes through the team rather than the list of the fallen, so ids that aren't in the team are
  // left out.
  for (const std::string& heroId : _force.getHeroIds(team))
    if (std::ranges::count(fought.getFallen(), heroId) > 0) fallen.add(heroId);
  return fallen;
}

// Measures the loss by the saved values, after setHp has applied its limits. A hero who falls with
// 6000 hit points is left with 1 and counts 5999. A hero without a result keeps the old value and
// adds nothing, nor does one who ends with more than before.
int64_t MapMarches::takeWounds(const FoughtBattle& fought, int team) {
  const Value health = fought.getHealthOfHeroes();
  int64_t lost = 0;
  for (const std::string& heroId : _force.getHeroIds(team)) {
    const int64_t before = _force.getHp(heroId);
    if (health.has(heroId))
      _force.setHp(heroId, std::lround(health[heroId].asNumber() * WOFRules::getSetting("Hp").asNumber()));
    lost += std::max<int64_t>(0, before - _force.getHp(heroId));
  }
  return lost;
}

void MapMarches::keepReport(const FoughtBattle& fought, Value report) {
  constexpr size_t kKept = 30;
  GameServer& server = _player.getServer();
  // The id has to be in the report before it is saved in the list, because it is needed later to
  // drop the battle.
  report.set("reportId", BattleReports::keep(server, {fought},
                                             {.watchers = {_player.getId()},
                                              .keepDays = 30,
                                              .info = Value::map({{"wofStageId", report["wofStageId"]}})}));
  Value reports = Value::list({report});
  const Value older = getReports();
  // The newest report comes first. If 30 are saved already, 29 of them follow it and the last one
  // is dropped along with its battle.
  for (const Value& old : older.items())
    if (reports.size() < kKept)
      reports.add(old);
    else
      BattleReports::drop(server, old["reportId"].asText());
  _land.getRecord().set("reports", reports);
  // Limited to the number of reports kept, so the count of new ones can't exceed what the player
  // can open.
  _player.set("playerForce.newReports", std::min<int64_t>(kKept, _player["playerForce"]["newReports"].asInt() + 1));
}
