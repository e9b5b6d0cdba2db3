// A cat that gives back at least as many diamonds as it is given.

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/events/activity/play/WinLog.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

// Takes the player through a list of tiers, one draw for each, and pays back the tier's cost with
// a gain on top. `drawCount` holds how far the player has come, so it decides both the next tier
// and when the draws run out. Each win goes into a log that is sent along with the answer.
// Collecting eggs is separate and keeps its own list of those taken.
constexpr int64_t kMostOnTheReels = 99'999;

// Returns what the cat gives back. Small gains are likelier than large ones.
int64_t drawCatWin(const Value& tier, Random& random) {
  const int64_t cost = tier["CostDiamond"].asInt(), most = std::min(tier["ShowDiamond"].asInt(), kMostOnTheReels);
  const int64_t first = random.random(cost, most);
  // Takes the lower of two draws, which is what favours small gains. For a cost of 100 and a top
  // of 500, draws of 430 and 180 give 180.
  return std::min(first, random.random(cost, most));
}

Value listCatWins(const RunningActivity& cat) {
  const Value tiers = cat.getSetting("wealthyCatId");
  return WinLog(cat, "ts").list([&tiers](Random& random) {
    const Value& tier = DataReader::requireRecordById("WealthyCat", Lots::pick(tiers.items(), random).asText());
    return Value::map({{"count", drawCatWin(tier, random)}});
  });
}

Value drawFromCat(Call& call, RunningActivity& cat) {
  // The first draw makes the count 1 and reads tier 0. Past the last tier there is no id, and the
  // draw is refused.
  const Value tierId = cat.getSetting("wealthyCatId")[cat.add("drawCount", 1) - 1];
  call.require(tierId.isText(), GS_NONE_LEFT);
  const Value& tier = DataReader::requireRecordById("WealthyCat", tierId.text());
  call.require(call.player["vipLevel"].asInt() >= tier["UnlockVipLevel"].asInt(), GS_NOT_OPEN);
  const int64_t cost = tier["CostDiamond"].asInt(), won = drawCatWin(tier, Random::shared());
  // The stock is only compared with the cost, which is never taken out. With a cost of 100 and a
  // win of 180, the player ends up 80 richer.
  call.require(Inventory::count(call.player, "IR_Diamond") >= cost, GS_TOO_LITTLE);
  // Gives only the gain, so that diamonds which come back at once count nowhere as spent.
  Payout::give(call.player, Payout::one("IR_Diamond", won - cost));
  WinLog(cat, "ts").note(Value::map({{"count", won}}));
  return Value::map({{"rewardDiamond", won}, {"logs", listCatWins(cat)}});
}

Value collectCatEgg(Call& call, RunningActivity& cat) {
  const Value& egg = call.record("StageEventPoint", "eggId");
  // Without this test, a call could collect the reward of any StageEventPoint record, not just of
  // the listed eggs.
  call.require(std::ranges::count(DataReader::getConfigValue("WealthyCatEgg").items(), egg["Id"]) > 0);
  Value collected = cat.get("triggeredEggs");
  call.require(std::ranges::count(collected.items(), egg["Id"]) == 0, GS_TAKEN_ALREADY);
  cat.set("triggeredEggs", collected.add(egg["Id"]));
  return Value::map({{"rewards", Payout::give(call.player, egg["Event"]["reward"])}});
}

Value tellCatWins(Call&, RunningActivity& cat) { return Value::map({{"logs", listCatWins(cat)}}); }

void drawAsVeteran(Record& veteran) {
  // Counts the first tier as used without paying, so the veteran's next draw is on the second.
  for (RunningActivity& cat : Activities::findByType(veteran, "WEALTHYCAT")) cat.set("drawCount", 1);
}

}  // namespace

extern const Operations kMoneyCatOperations = Operations()
                                                  .on(Activities::kAct, "WEALTHYCAT:101", drawFromCat)
                                                  .on(Activities::kAct, "WEALTHYCAT:102", collectCatEgg)
                                                  .on(Activities::kAct, "WEALTHYCAT:103", tellCatWins)
                                                  .on(Shares::kVeteran, "moneyCat", Shares::kEvents, drawAsVeteran);
