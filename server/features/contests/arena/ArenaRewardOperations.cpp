#include "server/core/Operations.h"
#include "server/features/contests/arena/ArenaAnswers.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/player/Payout.h"

namespace {

Value payArenaEntries(Call& call, const Value& entries) {
  call.require(!entries.empty(), GS_NOT_DONE);
  const Value given = Payout::giveOrRefuse(call.player, ArenaLadder::takeRewards(call.player, entries));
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
  return payArenaEntries(call, pickAskedEntry(call, ArenaLadder::findScoreRewards(call.player), "score"));
}

Value takeRankReward(Call& call) {
  ArenaLadder::requireOpen(call);
  return payArenaEntries(call, pickAskedEntry(call, ArenaLadder::findRankRewards(call.player), "rank"));
}

Value takeAllArenaRewards(Call& call) {
  ArenaLadder::requireOpen(call);
  if (call.integer("rewardtype", 1, 2) == 1) return payArenaEntries(call, ArenaLadder::findScoreRewards(call.player));
  return payArenaEntries(call, ArenaLadder::findRankRewards(call.player));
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
