#include "qel/rules/effects/ConsumeEffectCache.h"
#include "qel/rules/strength/Strength.h"
#include "server/core/Operations.h"
#include "server/features/contests/arena/ArenaAnswers.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/player/Payout.h"

namespace {

void appendToArenaList(Record& player, const char* key, const Value& item) {
  Value list = player["arena"][key];
  player.set({"arena", key}, list.add(item));
}

void addRankIncome(Record& player, const Value& reward) {
  const Value income = player["arena"]["rcvRankRwdList"];
  for (size_t i = 0; i < income.size(); ++i)
    if (income[i]["code"] == reward["code"]) {
      player.add({"arena", "rcvRankRwdList", std::to_string(i), "amount"}, reward["amount"].asInt());
      return;
    }
  appendToArenaList(player, "rcvRankRwdList", reward);
}

Value payArenaEntries(Call& call, const Value& entries, const char* takenKey) {
  call.require(!entries.empty(), GS_NOT_DONE);
  const Strength strength(call.player.getData());
  const ConsumeEffectCache& effects = strength.getEffectManager().getConsumeCache();
  Value rewards = Value::list();
  for (const Value& entry : entries.items()) {
    appendToArenaList(call.player, takenKey, entry["index"]);
    const Value content = Payout::listOf(entry["reward"]);
    for (Value reward : content.items()) {
      if (entry.has("rank")) addRankIncome(call.player, reward);
      const int64_t amount =
          effects.getArenaScoreProduce(reward["code"].text()).applyToReward(reward["amount"].asInt());
      rewards.add(reward.set("amount", amount));
    }
  }
  const Value given = Payout::giveOrRefuse(call.player, rewards);
  ArenaLadder::noteWaitingRewards(call.player);
  return ArenaAnswers::describe(call.player).set("rewards", given);
}

Value pickAskedEntry(Call& call, const Value& waiting, const char* threshold) {
  const int64_t asked = call.integer(threshold, 1, 1'000'000);
  for (const Value& entry : waiting.items())
    if (entry[threshold].asInt() == asked) return Value::list({entry});
  return {};
}

Value takeScoreReward(Call& call) {
  ArenaLadder::requireOpen(call);
  return payArenaEntries(call, pickAskedEntry(call, ArenaLadder::findScoreRewards(call.player), "score"),
                         "rcvScoreRwds");
}

Value takeRankReward(Call& call) {
  ArenaLadder::requireOpen(call);
  return payArenaEntries(call, pickAskedEntry(call, ArenaLadder::findRankRewards(call.player), "rank"), "rcvRankRwds");
}

Value takeAllArenaRewards(Call& call) {
  ArenaLadder::requireOpen(call);
  if (call.integer("rewardtype", 1, 2) == 1)
    return payArenaEntries(call, ArenaLadder::findScoreRewards(call.player), "rcvScoreRwds");
  return payArenaEntries(call, ArenaLadder::findRankRewards(call.player), "rcvRankRwds");
}

Value takeSeasonReward(Call& call) {
  const Value reward = call.player.get("arena.lastSeason.reward");
  call.require(reward.isText(), GS_TAKEN_ALREADY);
  call.player.erase("arena.lastSeason.reward");
  const Value given = Payout::giveOrRefuse(call.player, reward);
  return ArenaAnswers::describe(call.player).set("rewards", given);
}

}  // namespace

extern const Operations kArenaRewardOperations = Operations()
                                                     .lockedBy("Arena_System")
                                                     .on(11305, takeScoreReward)
                                                     .on(11306, takeRankReward)
                                                     .on(11309, takeSeasonReward)
                                                     .on(11321, takeAllArenaRewards);
