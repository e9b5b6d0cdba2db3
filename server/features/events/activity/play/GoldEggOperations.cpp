// Smashing eggs. What an egg pays is drawn only when it is smashed.

#include <algorithm>

#include "foundation/Lots.h"
#include "server/features/events/activity/ActivityTasks.h"
#include "server/features/events/activity/play/WinLog.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

// Lets the player smash nine eggs with hammers, each paying the event's usual rewards times a
// drawn rate. Smashing opens an egg, counts the play, takes the hammers, draws the prize and notes
// it in the log. Once all nine are open, a new closed set replaces them. A new day resets the
// counters but leaves the eggs as they are.
constexpr int kGoldEggs = 9;

// Returns {rate, rewards}. The rewards are the event's usual ones, multiplied by the rate.
Value drawEggPrize(const RunningActivity& eggs, Random& random) {
  // Each entry is a pair of rate and weight. An entry of 3 and 20 is drawn with weight 20 and
  // triples the rewards.
  const Value rates = eggs.getSetting("rates");
  const Value rate = Lots::pickByWeight(
      rates.items(), [](const Value& pair) { return pair[1].asInt(); }, random)[0];
  return Value::map({{"rate", rate}, {"rewards", Payout::times(eggs.getSetting("rewardShow"), rate.asNumber())}});
}

void copyEggLog(RunningActivity& eggs) {
  // The log gets a way to draw prizes from the Random it passes in, by the same odds as a real
  // smash.
  eggs.set("logs", WinLog(eggs, "createMillis").list([&eggs](Random& random) { return drawEggPrize(eggs, random); }));
}

void closeEggs(RunningActivity& eggs) {
  Value closed = Value::map();
  // Replaces the whole list, so the rates shown on the old eggs vanish too. The keys run from 0 to
  // 8, as smashEgg expects them.
  for (int index = 0; index < kGoldEggs; ++index) closed.set(std::to_string(index), Value::map({{"open", false}}));
  eggs.set("eggList", closed);
}

void beginEggDay(RunningActivity& eggs) {
  eggs.set("hummerTaskList", Value::list({Value::map({{"hummerNum", 0}})}));
  // Starts the day's total at 0 with the code of the first reward in place, so that smashEgg has
  // an amount to add to.
  eggs.set("dailyRewards", Payout::one(eggs.getSetting("rewardShow")[0]["code"], 0));
  eggs.set("playTimes", 0);
}

void beginEggs(RunningActivity& eggs) {
  closeEggs(eggs);
  beginEggDay(eggs);
}

Value smashEgg(Call& call, RunningActivity& eggs) {
  const std::string index = std::to_string(call.integer("index", 0, kGoldEggs - 1));
  // Nothing else in smashEgg sets `open`, so the test for a finished set further down depends on
  // this step.
  eggs.takeOnce({"eggList", index, "open"});
  // The count includes this play, so with a `maxTimes` of 20 the twentieth smash still goes
  // through and the next is refused.
  call.require(eggs.add("playTimes", 1) <= eggs.getSetting("maxTimes").asInt(), GS_NONE_LEFT_TODAY);
  Inventory::take(call.player, eggs.getSetting("hummerId").text(), eggs.getSetting("onceConsume").asInt());
  Value prize = drawEggPrize(eggs, Random::shared());
  eggs.set({"eggList", index, "rate"}, prize["rate"]);
  eggs.add("dailyRewards.0.amount", prize["rewards"][0]["amount"].asInt());
  // Noted before the log is copied, so that the copy is made with this prize already in it.
  WinLog(eggs, "createMillis").note(prize);
  copyEggLog(eggs);
  const Value all = eggs.get("eggList");
  if (std::ranges::all_of(all.entries(), [](const Value::Entry& egg) { return egg.value["open"].isOn(); }))
    closeEggs(eggs);
  return prize.set("rewards", Payout::give(call.player, prize["rewards"]));
}

Value buyHammers(Call& call, RunningActivity& eggs) {
  // `maxTimes` bounds the hammers of one purchase here, not those of the whole day.
  const int64_t count = call.integer("count", 1, eggs.getSetting("maxTimes").asInt());
  Inventory::take(call.player, "IR_Diamond", count * eggs.getSetting("eachKeyPrice").asInt());
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, Payout::one(eggs.getSetting("hummerId"), count))}});
}

Value claimHammers(Call& call, RunningActivity& eggs) {
  const Value answer = ActivityTasks::claim(call, eggs);
  const int64_t hammers = call.record("ActivityTask", "taskId")["Reward"][0]["amount"].asInt();
  // Adds up the first reward of each claimed task for the day. If 8 hammers are counted and the
  // limit is 10, a task that gives 3 would make 11 and is refused.
  call.require(eggs.add("hummerTaskList.0.hummerNum", hammers) <= eggs.getSetting("dayMaxKey").asInt(),
               GS_NONE_LEFT_TODAY);
  return answer;
}

void handVeteranHammers(Record& veteran) {
  for (RunningActivity& eggs : Activities::findByType(veteran, "GOLDEGG")) {
    Inventory::give(veteran, eggs.getSetting("hummerId").text(), 4);
    // Shows egg 1 as smashed at triple rate, without counting a play or paying a prize.
    eggs.set("eggList.1", Value::map({{"open", true}, {"rate", 3}}));
    const Value& tasks = Activities::getRowsOf("ActivityTask", eggs.getRealId());
    for (size_t i = 0; i < 2; ++i) ActivityTasks::finish(eggs, tasks[i]["Id"].text(), i == 0);
    eggs.set("hummerTaskList.0.hummerNum", 1);
  }
}

}  // namespace

extern const Operations kGoldEggOperations = Operations()
                                                 .on(Activities::kBegin, "GOLDEGG", beginEggs)
                                                 .on(Activities::kNewDay, "GOLDEGG", beginEggDay)
                                                 .on(Activities::kRefresh, "GOLDEGG", copyEggLog)
                                                 .on(Activities::kAct, "GOLDEGG:101", smashEgg)
                                                 .on(Activities::kAct, "GOLDEGG:102", buyHammers)
                                                 .on(Activities::kAct, "GOLDEGG:103", claimHammers)
                                                 .on(Shares::kVeteran, "goldEggs", Shares::kEvents, handVeteranHammers);
