/*
 * Answers the requests that players make about the war. Nearly all handlers build a WarVisit, read
 * or change the war through visit.war and the player's own fighter through visit.own, and close
 * with visit.finish(), to whose result they add fields of their own. Handlers that change the map
 * also push it to its watchers through WarNews, and attackDefender leaves the fight itself to
 * WarFights. The table at the end maps request numbers to handlers.
 */
#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/club/ClubWarRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubWar/WarFights.h"
#include "server/features/clubs/clubWar/WarNews.h"
#include "server/features/clubs/clubWar/WarVisit.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Count.h"

namespace {

// Limits both ends of the page that listWarRanks returns.
constexpr int64_t kMostWarRows = 100;

// Serves two requests, of which only 15301 makes the player a watcher. While there is a waiting
// time, the answer holds nothing but that time, and no WarVisit is built.
Value describeWar(Call& call, bool startsWatching) {
  if (const int64_t next = WarVisit::findWaitingTime(call)) return Value::map({{"nextWarTime", next}});
  WarVisit visit(call);
  if (startsWatching) WarNews::startWatching(visit.war, call.player.getId());
  Value clubs = Value::map();
  for (const std::string_view side : {ClubWarRules::kRed, ClubWarRules::kBlue}) {
    clubs.set(side, visit.war.getClub(side));
    // The list of townsfolk with their combat serves WarTownsfolk when it enlists them, and is
    // left out of the answer.
    clubs.edit(side).erase("townsfolk");
  }
  return visit.finish().set("side", visit.own.side).set("clubs", clubs).set("endTime", visit.war.getPhase().end);
}

Value leaveWarMap(Call& call) {
  WarNews::stopWatching(call.server, call.player.getId());
  return {};
}

// Both ways to set a team end here, so a lineup made by the server passes the same check as one
// sent by the player. An empty fortId means that the fighter is in the base, the one place where
// the team may change.
Value storeWarTeam(Call& call, const Value& wanted) {
  WarVisit visit(call);
  call.require(visit.own.fortId.empty(), ClubWarRules::kNotInBase);
  const Value team =
      BattleTeams::check(call.player, wanted, {.matrix = TeamRules::getLimits(TeamType::kClubWar)->matrixId});
  // The checked team is kept twice: in the player's team book, and in the war, from where
  // WarFights takes it for battles.
  call.player.set({"teamBook", TeamType::kClubWar}, team);
  visit.war.setTeam(visit.own, team);
  return visit.finish().set("team", team);
}

Value saveWarTeam(Call& call) { return storeWarTeam(call, call.map("team")); }

Value fillWarTeam(Call& call) {
  return storeWarTeam(call, TeamRules::lineUp(Strength(call.player.getData()).getHeroIdsByCombat(),
                                              *TeamRules::getLimits(TeamType::kClubWar)));
}

// Takes the id from the fort's record in the table, not straight from the request.
std::string readFortId(Call& call) { return call.record("ClubBattleFort", "fortId")["Id"].asText(); }

Value describeWarFighter(GameServer& server, const WarFighter& fighter) {
  return Players::describe(server, fighter.rid).set("combat", fighter.combat).set("health", fighter.health);
}

Value describeFort(Call& call) {
  const std::string fortId = readFortId(call);
  WarVisit visit(call);
  Value defenders = Value::list();
  for (const WarFighter* defender : visit.war.getDefenders(fortId))
    defenders.add(describeWarFighter(call.server, *defender));
  return visit.finish().set("fortId", fortId).set("defenders", defenders).set("fights", visit.war.getFights(fortId));
}

Value attackDefender(Call& call) {
  // The fort is sent along with the defender's rid so that an attack meant for one fort can't hit
  // a defender who has moved to another.
  const std::string fortId = readFortId(call);
  WarVisit visit(call);
  ClubWar& war = visit.war;
  const Value& config = ClubWarRules::getConfig();
  visit.spendActions(config["FightCost"].asInt());
  call.require(war.isInReach(fortId, visit.own.side), ClubWarRules::kOutOfReach);
  WarFighter* defender = war.findFighter(call.text("rid"));
  // The player's map may be older than the war: the defender may have left the fort since it was
  // drawn.
  call.require(defender && defender->fortId == fortId && defender->side != visit.own.side, ClubWarRules::kDefenderGone);

  // Gives -1 for a fighter who isn't on the board yet. It is called before and after the fight,
  // because the damage dealt can move the attacker up.
  const auto getRank = [&] { return war.getBoard().find(visit.own.rid).value_or(Board::Row{.place = -1}).place; };
  const int64_t oldRank = getRank();
  const WarFights::Outcome outcome = WarFights::fight(war, visit.own, *defender);
  // Both fighters are described after the fight, so their health is what they have left. The loss
  // itself is in damage.
  const ClubWarAttack attack{.attacker = describeWarFighter(call.server, visit.own),
                             .defender = describeWarFighter(call.server, *defender),
                             .isWon = outcome.isWon,
                             .damage = outcome.damage,
                             .healthLeft = outcome.healthLeft,
                             .fullHealth = outcome.fullHealth,
                             .oldRank = oldRank,
                             .newRank = getRank(),
                             .rewards = Payout::give(call.player, config["FightReward"])};
  WarNews::tellMap(war, ClubWarRules::kFight, fortId);
  return visit.finish().set("responseData", attack.toValue());
}

Value takeSeat(Call& call) {
  WarVisit visit(call);
  ClubWar& war = visit.war;
  std::string fortId = readFortId(call);
  visit.spendActions(ClubWarRules::getConfig()["StationCost"].asInt());
  // The own base is a record in the fort table, but the war stores it as an empty fortId. Going
  // home therefore skips the checks for reach and free seats.
  if (fortId == ClubWarRules::getBase(visit.own.side)) {
    fortId.clear();
  } else {
    call.require(war.isInReach(fortId, visit.own.side), ClubWarRules::kOutOfReach);
    // A fort can be entered if it is empty or held by the own side. One held by the rivals has to
    // be won by attacks first.
    call.require(war.getHolder(fortId) != ClubWarRules::getRival(visit.own.side) &&
                     war.getDefenders(fortId).size() < ClubWarRules::kSeats,
                 ClubWarRules::kNoSeat);
  }
  // Refuses a move to where the fighter already is. It must follow the conversion of the base to
  // "", or a fighter at home could move home again.
  call.require(fortId != visit.own.fortId);
  war.station(visit.own, fortId);
  WarNews::tellMap(war, ClubWarRules::kSeatChanged, fortId);
  return visit.finish();
}

Value drinkForActions(Call& call) {
  WarVisit visit(call);
  const Value& config = ClubWarRules::getConfig();
  const int64_t times = call.integer("times", 1, 99);
  Inventory::take(call.player, config["DrinkCost"].text(), times);
  // Three drinks take 3 of the item and add 3 times DrinkPoints to the count of actions.
  Count(call.player, "ClubWarAction").add(times * config["DrinkPoints"].asInt());
  return visit.finish();
}

Value listWarRanks(Call& call) {
  // Only the board of this war is served here; a request for another kind of rank is refused.
  call.require(call["businessType"] == ClubWarRules::kBusinessType && call["rankType"] == RankType::kClubWar);
  WarVisit visit(call);
  // Finishes the visit for its effect on the war and drops the result, since this answer is a page
  // of ranks.
  visit.finish();
  // Rows count from 1, and the end can't lie before the start: with a start of 20, the end may be
  // 20 to 100.
  const int64_t first = call.integer("start", 1, kMostWarRows);
  return ClubPairs::describePage(visit.war.getRecord(), visit.war.getBoard(), first,
                                 call.integer("end", first, kMostWarRows), call.player.getId());
}

Value reviveForDiamonds(Call& call) {
  WarVisit visit(call);
  // Checked before the payment, so that no diamonds are taken for a fighter who is still alive.
  call.require(!visit.own.isAlive());
  Inventory::take(call.player, "IR_Diamond", ClubWarRules::getConfig()["ReviveDiamonds"].asInt());
  visit.war.revive(visit.own);
  return visit.finish();
}

// Marks a fort for the player's side. If it is marked already, the mark is removed.
Value markFort(Call& call) {
  const Value& fort = call.record("ClubBattleFort", "fortId");
  // A base can't be marked, and only members with the right to run the club may mark at all.
  call.require(!fort["BaseOf"].isOn());
  Clubs::require(call.player, ClubRight::kRun);
  WarVisit visit(call);
  visit.war.setMark(visit.own.side, fort["Id"] == visit.war.getMark(visit.own.side) ? "" : fort["Id"].asText());
  WarNews::tellMap(visit.war, ClubWarRules::kScore);
  return visit.finish();
}

// Needs a club but no WarVisit, so a report can be watched when no war is on. The gameEnv that
// WarFights writes into its reports keeps those of other battles from being opened here.
Value watchWarFight(Call& call) {
  Clubs::require(call.player);
  const std::string id = call.text("reportId");
  call.require(BattleReports::findInfo(call.server, id)["gameEnv"] == WarFights::kGameEnv, GS_NO_SUCH_REPORT);
  return BattleReports::watch(call.player, id);
}

}  // namespace

// 15311 has no work of its own: it visits the war and returns what finish() gives, which brings
// the player's view up to date.
extern const Operations kClubWarOperations = Operations()
                                                 .lockedBy("ClubBattle")
                                                 .on(15301, [](Call& call) { return describeWar(call, true); })
                                                 .on(15302, saveWarTeam)
                                                 .on(15303, fillWarTeam)
                                                 .on(15304, describeFort)
                                                 .on(15305, attackDefender)
                                                 .on(15306, takeSeat)
                                                 .on(15307, drinkForActions)
                                                 .on(15308, [](Call& call) { return describeWar(call, false); })
                                                 .on(15309, listWarRanks)
                                                 .on(15310, reviveForDiamonds)
                                                 .on(15311, [](Call& call) { return WarVisit(call).finish(); })
                                                 .on(15312, markFort)
                                                 .on(15313, leaveWarMap)
                                                 .on(42130, watchWarFight);
