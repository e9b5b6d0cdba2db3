// Bets on battles of the townsfolk. All players see the same pairs, but a battle gets its seeds only with the bet, so
// that no player can tell another how it ends.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/events/activity/play/RunBoards.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr const char *kBetEvent = "BattleGuess", *kBetCalendar = "Play_Bets", *kBetCoin = "IR_Bet";
constexpr int kBetArenaScene = 1;

// Returns the record with the `battles` on which the player has bet today, by report id.
Ref<Record> findBetBattles(Record& player) {
  return player.getServer().getStore().findOrMake("betBattles", player.getId());
}

Value buildBetTeam(GameServer& server, const Value& rid) {
  const Ref<Record> townsman = server.findPlayer(rid.asText());
  return BattleTeams::build(*townsman, BattleTeams::getMainTeam(*townsman));
}

Value describeBetSide(GameServer& server, const std::string& rid) {
  const Ref<Record> townsman = server.findPlayer(rid);
  const Value team = TeamRecord::fromValue(BattleTeams::getMainTeam(*townsman)).getWave(0);
  Value heroes = Value::list();
  for (const auto& [position, heroId] : team.entries()) {
    const Value hero = townsman->get({"develop", "heroes", heroId.text()});
    heroes.add(
        Value::map({{"id", heroId}, {"level", hero["level"]}, {"star", hero["star"]}, {"quality", hero["quality"]}}));
  }
  return Players::describe(server, rid).set("heroes", heroes);
}

// Returns the day's battles. The two sides are neighbours in strength, and each pair is stronger than the one before.
Value pairTownsfolk(const RunningActivity& bets) {
  GameServer& server = bets.player.getServer();
  const Ref<Record> card = server.getStore().findOrMake("town", "betCard");
  const int64_t day = Calendar::now(server, "Day").run;
  if ((*card)["day"] == day) return (*card)["battles"];
  const auto all = Townsfolk::getAll();
  const int64_t count = bets.getSetting("battlesADay").asInt(), share = std::ssize(all) / (count + 1);
  Random random = Townsfolk::getRandom(kBetEvent, "pairs", day);
  Value battles = Value::list();
  for (int64_t number = 1; number <= count; ++number) {
    const int64_t first = number * share + random.random(0, share - 2), swapped = random.random(0, 1);
    const std::string &attacker = all[first + swapped].rid, &defender = all[first + 1 - swapped].rid;
    battles.add(Value::map({{"reportId", std::to_string(day) + "-" + std::to_string(number)},
                            {"attackerRid", attacker},
                            {"defenderRid", defender},
                            {"recordTime", server.nowMs()},
                            {"sceneType", kBetArenaScene},
                            {"themeId", bets.getSetting("themeId")},
                            {"attBattlePlayer", describeBetSide(server, attacker)},
                            {"defBattlePlayer", describeBetSide(server, defender)}}));
  }
  card->set("day", day);
  card->set("battles", battles);
  return battles;
}

void clearBets(RunningActivity& bets) {
  bets.set("battles", Value::list());
  bets.set("bets", Value::map());
  bets.set("winTimes", 0);
  findBetBattles(bets.player)->update("battles", Value::map());
}

// Runs with each look at the event. The day's first one brings the battles and coins for betting.
void openBets(RunningActivity& bets) {
  if (!bets.get("battles").empty()) return;
  bets.set("battles", pairTownsfolk(bets));
  Payout::give(bets.player, Payout::one(kBetCoin, bets.getSetting("dailyCoins").asInt()));
}

// Pays the reward for a bet. `times` is the number of the player's right bets today, or 0 for a lost bet.
Value payBetRow(RunningActivity& bets, int64_t times) {
  const Value rows = bets.getSetting("rewardInfo");
  const auto row = std::ranges::find(rows.items(), times, [](const Value& one) { return one["times"].asInt(); });
  return row == rows.items().end() ? Value::list() : Payout::give(bets.player, (*row)["reward"]);
}

Value payBet(RunningActivity& bets, int64_t stake, bool isRight) {
  if (!isRight) return payBetRow(bets, 0);
  RunBoards::of(bets, RankType::kBattleGuess).add(bets.player.getId(), 2 * stake);
  Value rewards = Payout::give(bets.player, Payout::one(kBetCoin, 2 * stake));
  const Value extra = payBetRow(bets, bets.add("winTimes", 1));
  for (const Value& reward : extra.items()) rewards.add(reward);
  return rewards;
}

Value placeBet(Call& call, RunningActivity& bets) {
  const std::string reportId = call.text("reportId");
  const Value battles = bets.get("battles");
  const auto found =
      std::ranges::find(battles.items(), reportId, [](const Value& one) { return one["reportId"].asText(); });
  call.require(found != battles.items().end(), GS_NO_SUCH_REPORT);
  const Value &attacker = (*found)["attackerRid"], &defender = (*found)["defenderRid"];
  const Value betRid = call.text("betRid");
  call.require(betRid == attacker || betRid == defender);
  const int64_t stake =
      call.integer("betCoin", bets.getSetting("leastCoins").asInt(), bets.getSetting("mostCoins").asInt());
  call.require(!bets.get({"bets", reportId}), GS_TAKEN_ALREADY);
  Inventory::take(call.player, kBetCoin, stake);

  const Value battle = Battles::between(buildBetTeam(call.server, attacker), buildBetTeam(call.server, defender), {});
  findBetBattles(call.player)->set({"battles", reportId}, battle);
  const Value& winRid = Battles::fight(battle).hasWon() ? attacker : defender;
  bets.set({"bets", reportId}, Value::map({{"betNum", bets.get("bets").size() + 1},
                                           {"betRid", betRid},
                                           {"winRid", winRid},
                                           {"betCoin", stake},
                                           {"sendReward", true}}));
  bets.set({"battles", std::to_string(found - battles.items().begin()), "winRid"}, winRid);
  return Value::map({{"rewards", payBet(bets, stake, betRid == winRid)}});
}

Value watchBetBattle(Call& call, RunningActivity& bets) {
  const std::string reportId = call.text("reportId");
  call.require(bets.get({"bets", reportId}).isMap(), GS_NO_SUCH_REPORT);
  const Value battle = findBetBattles(call.player)->get({"battles", reportId});
  return Value::map({{"courses", Value::list({BattleReports::record(Battles::fight(battle))})}});
}

void fillBetBoard(Board& board) {
  RunBoards::fillWithTownsfolk(board, kBetCalendar, RunBoards::getSetting(kBetEvent, "townADay").asInt());
}

void payBetRanks(GameServer& server, const CalendarPhase& ended) {
  RunBoards::pay(Board(server, RankType::kBattleGuess, ended.run), kBetEvent);
}

}  // namespace

extern const Operations kBettingOperations = Operations()
                                                 .on(Activities::kBegin, "Bet_Config", clearBets)
                                                 .on(Activities::kNewDay, "Bet_Config", clearBets)
                                                 .on(Activities::kRefresh, "Bet_Config", openBets)
                                                 .on(Activities::kAct, "Bet_Config:101", placeBet)
                                                 .on(Activities::kAct, "Bet_Config:102", watchBetBattle)
                                                 .on(Board::kFill, RankType::kBattleGuess, fillBetBoard)
                                                 .on(Calendar::kPhaseEnd, kBetCalendar, payBetRanks);
