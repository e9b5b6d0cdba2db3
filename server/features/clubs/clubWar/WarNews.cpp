/*
 * Shows a war to its players and keeps it moving while they look on. One record in the store
 * remembers who watches which pair of clubs; startWatching and stopWatching maintain it, and
 * tellMap pushes the map to the players in it. The tick calls entertainWatchers, which drops
 * outdated watchers and plays one town move in each watched war through playWatchedMove. Changes
 * of health go through tellFates to the persons concerned, whether they watch or not.
 */
#include "server/features/clubs/clubWar/WarNews.h"

#include "database/DataReader.h"
#include "qel/rules/club/ClubWarRules.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubWar/WarTownsfolk.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns the record of the players who have the war's map open: {pairs: rid to the id of the pair they watch,
// nextMove}.
Ref<Record> findWarWatchers(GameServer& server) { return server.getStore().findOrMake("town", "warWatchers"); }

void playWatchedMove(const Ref<Record>& pair, const CalendarPhase& phase) {
  ClubWar war(pair, phase);
  // A copy taken before anything moves, for tellFates to compare with.
  const std::vector<WarFighter> before = war.getFighters();
  WarTownsfolk::catchUp(war, war.getServer().now());
  // An extra move on top of those that catchUp has found due. The war is saved before anyone is
  // told of it.
  const WarTownsfolk::Move move = WarTownsfolk::moveNow(war);
  war.save();
  WarNews::tellMap(war,
                   move.isFight          ? ClubWarRules::kFight
                   : move.fortId.empty() ? ClubWarRules::kScore
                                         : ClubWarRules::kSeatChanged,
                   move.fortId);
  WarNews::tellFates(war, before);
}

}  // namespace

ClubWarMap WarNews::describeMap(ClubWar& war, std::string_view side) {
  ClubWarMap map{.mark = war.getMark(side)};
  // Forts without defenders are left out of the map.
  for (const auto& [id, fort] : DataReader::getDataTable("ClubBattleFort").entries())
    if (const size_t count = war.getDefenders(id).size(); count > 0)
      map.forts[id] = {std::string(war.getHolder(id)), count};
  for (const std::string_view one : {ClubWarRules::kRed, ClubWarRules::kBlue})
    map.pointsBySide.emplace(one, war.getPoints(one));
  return map;
}

ClubWarOwn WarNews::describeOwn(const ClubWar& war, const WarFighter& person) {
  const int64_t period = DataReader::getRecordById("Count", "ClubWarAction")["Recover"].asInt();
  const int64_t since =
      war.getServer().findPlayer(person.rid)->get({"bag", "items", "IR_ClubBattle_Power", "recoverTime"}).asInt();
  // nextActionTime is 0 if no recovery is running. A recovery that began at 1000 with a period of
  // 600 gives 1600.
  return {.fortId = person.fortId,
          .health = person.health,
          .deadUntil = person.deadUntil,
          .nextActionTime = since > 0 ? since + period : 0,
          .combat = person.combat,
          .hasTeam = !war.getTeam(person).empty()};
}

Value WarNews::describe(ClubWar& war, const WarFighter& person) {
  return Value::map({{"map", describeMap(war, person.side).toValue()}, {"own", describeOwn(war, person).toValue()}});
}

void WarNews::startWatching(const ClubWar& war, const std::string& rid) {
  const Ref<Record> watchers = findWarWatchers(war.getServer());
  // Only the first watcher starts the clock, so others who join later don't put off the next move.
  // It is shared by all wars.
  if ((*watchers)["pairs"].empty())
    watchers->set("nextMove", war.getServer().now() + ClubWarRules::getConfig()["WatchedMoveSeconds"].asInt());
  // Keyed by player, so opening another war's map replaces the earlier entry.
  watchers->update({"pairs", rid}, war.getRecord().getId());
}

void WarNews::stopWatching(GameServer& server, const std::string& rid) {
  if (const Ref<Record> watchers = findWarWatchers(server); (*watchers)["pairs"].has(rid))
    watchers->erase({"pairs", rid});
}

void WarNews::tellMap(ClubWar& war, int pushId, const std::string& fortId) {
  // The map is described anew for each watcher, because it carries the mark of their own side.
  // Watchers without a fighter in this war get nothing.
  const Value watchers = (*findWarWatchers(war.getServer()))["pairs"];
  for (const auto& [rid, pairId] : watchers.entries())
    if (const WarFighter* person = war.findFighter(rid); person && pairId == war.getRecord().getId())
      war.getServer().push(rid, pushId,
                           Value::map({{"map", describeMap(war, person->side).toValue()}, {"fortId", fortId}}));
}

void WarNews::tellFates(ClubWar& war, const std::vector<WarFighter>& before) {
  // Fighters are matched by index, so the war must neither reorder nor remove any after `before`
  // was taken. Those enlisted since then lie past its end and are passed over.
  for (size_t index = 0; index < before.size(); ++index) {
    const WarFighter &was = before[index], &is = war.getFighters()[index];
    if (Townsfolk::isOne(is.rid) || was.health == is.health) continue;
    // Health going from 0.4 to 0 sends kFell, from 0.4 to 0.2 kHealth, and from 0 back to 1
    // kAlive.
    const int pushId = !is.isAlive()   ? ClubWarRules::kFell
                       : was.isAlive() ? ClubWarRules::kHealth
                                       : ClubWarRules::kAlive;
    war.getServer().push(is.rid, pushId, Value::map({{"own", describeOwn(war, is).toValue()}}));
  }
}

void WarNews::entertainWatchers(GameServer& server) {
  const Ref<Record> watchers = findWarWatchers(server);
  // The loop walks this value and not the record, from which stopWatching erases entries on the
  // way.
  const Value pairs = (*watchers)["pairs"];
  if (pairs.empty() || server.now() < (*watchers)["nextMove"].asInt()) return;
  // Counted from now and not from the planned time, so a late tick doesn't cause a burst of moves.
  watchers->set("nextMove", server.now() + ClubWarRules::getConfig()["WatchedMoveSeconds"].asInt());
  const CalendarPhase phase = Calendar::now(server, "ClubWar");
  std::set<std::string> played;
  for (const auto& [rid, pairId] : pairs.entries()) {
    const Ref<Record> pair = ClubPairs(server, "ClubWar", phase).find(pairId.asText());
    // The set is touched only for watchers who still count. It gives each pair a single move a
    // round, however many players watch it.
    if (!pair || phase.name != "war" || !server.isOnline(rid))
      stopWatching(server, rid);
    else if (played.insert(pair->getId()).second)
      playWatchedMove(pair, phase);
  }
}
