// The canteen's meals. They are free for some hours, while they are warm, and then cost diamonds until the game day
// ends.

#include "server/features/events/activity/rewards/RewardEvents.h"

namespace {

// Runs at the start and again on each new day. It replaces the whole list, which also drops the
// `isTaken` marks of the day before.
void layTheTable(RunningActivity& canteen) {
  const Value menu = canteen.getSetting("menu");
  Value meals = Value::list();
  for (const Value& dish : menu.items()) {
    const int64_t start = RewardEvents::getTimeOnDay(canteen, canteen.getDay(), dish["time"].text());
    // Hours become seconds: with a `freeHours` of 2, the meal stays warm for 7200 seconds after
    // its start.
    meals.add(Value::map({{"startTime", start}, {"endTime", start + canteen.getSetting("freeHours").asInt() * 3600}}));
  }
  canteen.set("meals", meals);
}

// Both requests share this function, and `isPaid` must fit the state of the meal. A warm meal
// can't be paid for by mistake, and a cold one can't be had for free.
Value serveMeal(Call& call, RunningActivity& canteen, bool isPaid) {
  const int64_t index = call.integer("index", 1, static_cast<int64_t>(canteen.get("meals").size()));
  const Value meal = canteen.get("meals")[index - 1];
  // The end doesn't belong to the free time: in the second of `endTime` the meal is already cold.
  const bool isCold = call.server.now() >= meal["endTime"].asInt();
  call.require(call.server.now() >= meal["startTime"].asInt() && isCold == isPaid, GS_WRONG_TIME);
  // The request counts from 1 and the list from 0. Warm and cold meals share this mark, so a meal
  // eaten for free can't be bought later.
  canteen.takeOnce({"meals", std::to_string(index - 1), "isTaken"});
  if (isPaid) RewardEvents::chargeDiamonds(call.player, canteen.getSetting("cost").asInt());
  const Value energy = Payout::one("IR_Power", canteen.getSetting("power").asInt());
  return Value::map({{"reward", Payout::giveOrRefuse(call.player, energy)}});
}

Value serveWarmMeal(Call& call, RunningActivity& canteen) { return serveMeal(call, canteen, false); }
Value serveColdMeal(Call& call, RunningActivity& canteen) { return serveMeal(call, canteen, true); }

}  // namespace

extern const Operations kFreeStaminaOperations = Operations()
                                                     .on(Activities::kBegin, "FREESTAMINA", layTheTable)
                                                     .on(Activities::kNewDay, "FREESTAMINA", layTheTable)
                                                     .on(Activities::kAct, "FREESTAMINA:101", serveWarmMeal)
                                                     .on(Activities::kAct, "FREESTAMINA:102", serveColdMeal);
