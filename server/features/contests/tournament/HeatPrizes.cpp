#include "server/features/contests/tournament/HeatPrizes.h"

#include "database/DataReader.h"
#include "qel/rules/RankBands.h"
#include "qel/rules/RankType.h"
#include "qel/rules/strength/Strength.h"
#include "server/player/Payout.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"

namespace tournament {
namespace {

void payRanks(const Heat& heat, const HeatDraw& draw) {
  const Value field = heat.getField();
  int rank = 0;
  for (int entrant : draw.getRanking()) {
    const std::string rid = field[entrant]["rid"].asText();
    const Value band = RankBands::find(DataReader::getConfigValue("ZYV_RankReward"), ++rank);
    Mail::send(heat.getServer(), rid,
               {.configId = "TournamentRank", .customData = Value::map({{"rank", rank}}), .rewards = band["Reward"]});
  }
}

void payBets(const Heat& heat, const std::vector<int>& ranking) {
  const Value field = heat.getField(), bets = heat.getRecord()["bets"];
  for (const auto& [bettor, bet] : bets.entries()) {
    const int chosen = heat.findEntrant(bet["on"].text());
    const Value stake = HeatPrizes::getStake(bet["type"].asInt32());
    Mail::Letter letter{.configId = "TournamentBetLost",
                        .customData = Value::map({{"name", field[chosen]["nickname"]}})};
    if (chosen == ranking[0]) {
      letter.configId = "TournamentBetWon";
      letter.rewards = Payout::times(stake, bet["odd"].asNumber());
    } else if (chosen == ranking[1]) {
      letter.configId = "TournamentBetSecond";
      letter.rewards = stake;
    }
    Mail::send(heat.getServer(), std::string(bettor), letter);
  }
}

}  // namespace

std::vector<int> HeatPrizes::findWaitingBoxes(const Heat& heat, const std::string& rid) {
  const int entrant = heat.findEntrant(rid);
  const Value taken = heat.getRecord().get({"boxes", rid});
  std::vector<int> rounds;
  for (int round = 1; heat.hasEnded(round); ++round)
    if (heat.findMatch(round, entrant) && !taken.has(std::to_string(round))) rounds.push_back(round);
  return rounds;
}

Value HeatPrizes::openBox(const Heat& heat, const Record& player, int round) {
  heat.getRecord().set({"boxes", player.getId(), std::to_string(round)}, true);
  const int entrant = heat.findEntrant(player.getId());
  const Value& boxes = DataReader::getConfigValue("ZYV_RoundBox");
  const Value& box = boxes[Heat::isWinner(heat.findMatch(round, entrant), entrant) ? "win" : "loss"];
  const int64_t times = round > kPreliminaryRounds ? boxes["finalTimes"].asInt() : 1;
  const Strength strength(player.getData());
  Value rewards = Value::list();
  for (Value reward : box.items()) {
    const auto bonus = strength.getEffectManager().getConsumeCache().getZyvBattleRewardProduce(reward["code"].text());
    rewards.add(reward.set("amount", bonus.applyToReward(reward["amount"].asInt() * times)));
  }
  return rewards;
}

void HeatPrizes::mailWaitingBoxes(const Heat& heat) {
  const Value field = heat.getField();
  for (const Value& entrant : field.items()) {
    const std::string rid = entrant["rid"].asText();
    if (Townsfolk::isOne(rid)) continue;
    Value amounts = Value::map(), rewards = Value::list();
    for (int round : findWaitingBoxes(heat, rid)) {
      const Value box = openBox(heat, *heat.getServer().findPlayer(rid), round);
      for (const Value& reward : box.items())
        amounts.set(reward["code"].text(), amounts[reward["code"].text()].asInt() + reward["amount"].asInt());
    }
    for (const auto& [code, amount] : amounts.entries()) rewards.add(Value::map({{"code", code}, {"amount", amount}}));
    if (!rewards.empty()) Mail::send(heat.getServer(), rid, {.configId = "TournamentBoxes", .rewards = rewards});
  }
}

Value HeatPrizes::getStake(int bettingType) {
  const Value& cost = DataReader::getConfigValue(bettingType == 0 ? "ZYV_GambleNormalCost" : "ZYV_GambleSpecialCost");
  return Payout::one(cost["item"], cost["Cost"].asInt());
}

void HeatPrizes::showOnBoard(const Heat& heat) {
  const HeatDraw draw = heat.getDraw();
  const Value field = heat.getField();
  Board board(heat.getServer(), RankType::kZyvFight);
  for (int entrant : draw.getRanking()) {
    const int score = draw.getScore(entrant);
    board.keepBest(field[entrant]["rid"].asText(),
                   {.score = draw.getWins(entrant), .second = score, .extra = Value::map({{"score", score}})});
  }
}

void HeatPrizes::payOut(const Heat& heat) {
  const HeatDraw draw = heat.getDraw();
  payRanks(heat, draw);
  payBets(heat, draw.getRanking());
}

}  // namespace tournament
