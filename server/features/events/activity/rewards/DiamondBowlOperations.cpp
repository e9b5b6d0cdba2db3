// The bowl saves a share of the diamonds that the player spends before its last days, and gives them back in these
// days.

#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/player/Deeds.h"

namespace {

// `curPay` holds the full amount spent, and the share is worked out only when the bowl is read.
// Counting stops when the last days begin, so the content can't change between the start of the
// payout and its collection.
void countForBowl(const Deeds::Deed& spent) {
  if (spent.subject != "IR_Diamond") return;
  for (RunningActivity& bowl : Activities::findByType(spent.player, "DIAMONDBOWL"))
    if (!RewardEvents::isPayingOut(bowl)) bowl.add("curPay", spent.amount);
}

// Gives an empty list rather than a stack of zero diamonds if the spending is too low to save
// anything.
Value getBowlContent(const RunningActivity& bowl) {
  const int64_t saved = RewardEventRules::getBowlSavings(bowl.getSetting("steps"), bowl.get("curPay").asInt());
  return saved > 0 ? Payout::one("IR_Diamond", saved) : Value::list();
}

// Milestones are numbered from 0 and look only at `curPay`. Unlike the bowl itself, they can be
// claimed both before and during the last days.
Value claimBowlMilestone(Call& call, RunningActivity& bowl) {
  const Value milestones = bowl.getSetting("milestones");
  const int64_t index = call.integer("rankIndex", 0, std::ssize(milestones.items()) - 1);
  call.require(bowl.get("curPay").asInt() >= milestones[index]["rank"].asInt(), GS_NOT_DONE);
  bowl.takeOnce({"claimed", std::to_string(index)});
  return Value::map({{"rewardContent", Payout::give(call.player, milestones[index]["reward"])}});
}

Value collectBowl(Call& call, RunningActivity& bowl) {
  call.require(RewardEvents::isPayingOut(bowl), GS_WRONG_TIME);
  call.require(bowl.get("curPay").asInt() > 0, GS_NOT_DONE);
  // listLeftInBowl reads the same mark, so a collected bowl isn't paid again at the end.
  bowl.takeOnce("isCollected");
  return Value::map({{"rewardContent", Payout::give(call.player, getBowlContent(bowl))}});
}

// Pays what the player left behind: the bowl if it wasn't collected, and each milestone that was
// reached but not claimed. With ranks of 500, 1000 and 2000, a `curPay` of 1480 and the first one
// claimed, only the second milestone is added.
Value listLeftInBowl(RunningActivity& bowl) {
  Value lists = Value::list();
  if (!bowl.get("isCollected").isOn()) lists.add(getBowlContent(bowl));
  const Value milestones = bowl.getSetting("milestones");
  for (size_t index = 0; index < milestones.size(); ++index)
    if (bowl.get("curPay").asInt() >= milestones[index]["rank"].asInt() &&
        !bowl.get({"claimed", std::to_string(index)}).isOn())
      lists.add(Payout::listOf(milestones[index]["reward"]));
  return Rewards::merge(lists);
}

void fillBowl(Record& veteran) {
  for (RunningActivity& bowl : Activities::findByType(veteran, "DIAMONDBOWL")) {
    bowl.set("curPay", 1480);
    // The path with a dot leads to the same mark that claimBowlMilestone sets for index 0.
    bowl.set("claimed.0", true);
  }
}

}  // namespace

extern const Operations kDiamondBowlOperations = Operations()
                                                     .on(Deeds::kNoted, Deeds::kItemSpent, countForBowl)
                                                     .on(Activities::kAct, "DIAMONDBOWL:101", claimBowlMilestone)
                                                     .on(Activities::kAct, "DIAMONDBOWL:102", collectBowl)
                                                     .on(Activities::kEnd, "DIAMONDBOWL", listLeftInBowl)
                                                     .on(Shares::kVeteran, "diamondBowl", Shares::kEvents, fillBowl);
