// The festival wish: the player chooses one gift from a list before the last days, and claims it in these days.

#include "server/features/events/activity/rewards/RewardEvents.h"

namespace {

// Values of `receiveStatus`. It has neither value until the player chooses a gift.
constexpr int kWishChosen = 1, kWishReceived = 2;

// The choice counts from 1 and the list from 0, so a `chooseIndex` of 2 reads entry 1. Call it
// only after a choice was made, as both callers ensure through `receiveStatus`.
Value getWishedGift(const RunningActivity& wish) {
  return Payout::listOf(wish.getSetting("Show_List")[wish.get("chooseIndex").asInt() - 1]["Show_Reward"]);
}

// The player can choose again, and the last choice counts. Choosing ends when claiming begins, so
// setting the status back to chosen can't reopen a gift that was received.
Value chooseWishedGift(Call& call, RunningActivity& wish) {
  const int64_t index = call.integer("index", 1, static_cast<int64_t>(wish.getSetting("Show_List").size()));
  call.require(!RewardEvents::isPayingOut(wish), GS_WRONG_TIME);
  wish.set("chooseIndex", index);
  wish.set("receiveStatus", kWishChosen);
  return {};
}

Value claimWishedGift(Call& call, RunningActivity& wish) {
  call.require(RewardEvents::isPayingOut(wish), GS_WRONG_TIME);
  const Value status = wish.get("receiveStatus");
  // Without a choice the claim is refused with GS_NOT_DONE.
  call.require(status == kWishChosen, status == kWishReceived ? GS_TAKEN_ALREADY : GS_NOT_DONE);
  wish.set("receiveStatus", kWishReceived);
  return RewardEvents::pay(call.player, getWishedGift(wish));
}

// Pays a gift that was chosen but not claimed. A player who never chose gets nothing.
Value listUnclaimedWish(RunningActivity& wish) {
  return wish.get("receiveStatus") == kWishChosen ? getWishedGift(wish) : Value();
}

void makeVeteransWish(Record& veteran) {
  for (RunningActivity& wish : Activities::findByType(veteran, "WISH")) {
    wish.set("chooseIndex", 2);
    wish.set("receiveStatus", kWishChosen);
  }
}

}  // namespace

extern const Operations kFestivalWishOperations = Operations()
                                                      .on(Activities::kBegin, "WISH", RewardEvents::announcePayout)
                                                      .on(Activities::kAct, "WISH:101", chooseWishedGift)
                                                      .on(Activities::kAct, "WISH:102", claimWishedGift)
                                                      .on(Activities::kEnd, "WISH", listUnclaimedWish)
                                                      .on(Shares::kVeteran, "wish", Shares::kEvents, makeVeteransWish);
