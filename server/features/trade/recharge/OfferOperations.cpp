// The paid events: growth fund, gift shop, time-limited gifts and the daily offers.

#include "database/DataReader.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/PaymentRules.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/features/trade/recharge/Privileges.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Calendar.h"

namespace {

// Places an order within an event. Its `details` name the event's run, so it lapses when the run ends.
Value orderInEvent(RunningActivity& activity, const Value& goods) {
  // The run's id travels in the order's `details`, and the event's type is the seller. The
  // `Orders` hooks for an event must therefore be registered under exactly the name of its type.
  return Orders::place(activity.player, {std::string(activity.getType()), goods["Pay"].asText(), goods["Id"].asText(),
                                         activity.getId()});
}

// Finds the run again from the id that orderInEvent stored. The check and delivery hooks get only
// the player and the order, so this is their one way back to the event's state.
RunningActivity eventOf(Record& player, const Orders::Order& order) {
  return Activities::require(player, order.details.text());
}

// ---- Growth fund. What a player has joined and claimed stays beyond the end of a run.

Value joinFund(Call& call, RunningActivity& fund) {
  call.require(Privileges::isMember(call.player), PaymentRules::kNoMember);
  // This mark is what claimFundRow asks for later. It lies under `kept`, as the claims do.
  fund.takeOnce("kept.isPurchased");
  const Value cost = fund.getSetting("cost");
  Payout::charge(call.player, Payout::one(cost["type"], cost["count"].asInt()));
  return {};
}

// Pays out one row of the fund. Membership is asked for again here, so a player who joined and
// then let it lapse can't claim until it is renewed.
Value claimFundRow(Call& call, RunningActivity& fund) {
  const Value& row = call.record("FundTask", "taskId");
  call.require(Privileges::isMember(call.player), PaymentRules::kNoMember);
  call.require(fund.get("kept.isPurchased").isOn(), GS_NOT_OPEN);
  // The bar is the first factor of the row's first condition. With a bar of 5000, a
  // `topHeroesCombat` of 5000 passes and 4999 is refused.
  call.require(call.player["topHeroesCombat"].asInt() >= row["Condition"][0]["factor1"][0].asInt(), GS_NOT_DONE);
  // One mark for each row, under the row's id, so the rows can be claimed in any order but each
  // just once.
  fund.takeOnce({"kept", "claimed", row["Id"].text()});
  return Payout::giveOrRefuse(call.player, row["Reward"]);
}

// Joins without a charge and without the membership that joinFund asks for. Row `Fund1` is marked
// as claimed but nothing is paid for it, so claimFundRow gives a veteran only the other rows.
void joinVeteranToFund(Record& veteran) {
  for (RunningActivity& fund : Activities::findByType(veteran, "FUND")) {
    fund.set("kept.isPurchased", true);
    fund.set("kept.claimed.Fund1", true);
  }
}

// ---- Gift shop

const Value& limitRuleOf(const Value& gift) {
  // The gift's `Reset` names the rule that holds both how often the count starts again
  // (`resetMode`) and how many may be bought (`initial` or `setValue`).
  return DataReader::requireDataByNameIdAndKey("Reset", gift["Reset"].text(), "ResetSystem");
}

// Gives each gift of this run a state with a count of zero. requireGiftLeft refuses gifts without
// such a state, so nothing can be bought before this has run.
void openGiftShop(RunningActivity& shop) {
  const Value start = shop.get("startTime"), end = shop.get("endTime");
  for (const Value& gift : Activities::getRowsOf("GiftShop", shop.getRealId()).items())
    shop.set({"pGiftdata", gift["Id"].text()}, Value::map({{"buyTimes", 0}, {"startTime", start}, {"endTime", end}}));
}

// Sets back only the count and leaves the times alone. Gifts whose mode isn't `DAY` keep their
// count.
void restockDailyGifts(RunningActivity& shop) {
  for (const Value& gift : Activities::getRowsOf("GiftShop", shop.getRealId()).items())
    if (limitRuleOf(gift)["resetMode"].text() == "DAY") shop.set({"pGiftdata", gift["Id"].text(), "buyTimes"}, 0);
}

// Serves both ways of buying: buyShopGift calls it directly for gifts that cost no money, and
// checkShopGift calls it for orders.
void requireGiftLeft(const RunningActivity& shop, const Value& gift) {
  const Value state = shop.get({"pGiftdata", gift["Id"].text()});
  // `initial` comes first, and `setValue` stands in when it is missing. A limit of -1 means no
  // limit. With a limit of 3, a count of 2 passes and a count of 3 is refused.
  const int64_t limit = limitRuleOf(gift)["initial"].asInt(limitRuleOf(gift)["setValue"].asInt());
  // The request may name any row of `GiftShop`, also one that belongs to another run. Such a gift
  // has no state here.
  Parameters::require(state.isMap());
  Parameters::require(limit == -1 || state["buyTimes"].asInt() < limit, GS_NONE_LEFT);
}

// A gift with a `Pay` becomes an order and is counted in deliverShopGift. Any other gift is
// charged, counted and given at once.
Value buyShopGift(Call& call, RunningActivity& shop) {
  const Value& gift = call.record("GiftShop", "giftId");
  call.integer("amount", 1, 1);
  // No check is needed before this return, because placing the order runs checkShopGift.
  if (gift["Pay"].isOn()) return orderInEvent(shop, gift);
  requireGiftLeft(shop, gift);
  const Value& cost = gift["Consume"][0];
  // A cost of zero makes the gift free, so the charge is skipped. The limit still counts it.
  if (cost["amount"].asInt() > 0) Payout::charge(call.player, Payout::one(cost["id"], cost["amount"].asInt()));
  shop.add({"pGiftdata", gift["Id"].text(), "buyTimes"}, 1);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, gift["Reward"])}});
}

// Placing an order doesn't raise `buyTimes`. Only a delivery does, so an order that lapses uses up
// none of the player's purchases.
void checkShopGift(Record& player, const Orders::Order& order) {
  requireGiftLeft(eventOf(player, order), DataReader::requireRecordById("GiftShop", order.goodsId));
}

Value deliverShopGift(Record& player, const Orders::Order& order) {
  eventOf(player, order).add({"pGiftdata", order.goodsId, "buyTimes"}, 1);
  return Payout::give(player, DataReader::requireRecordById("GiftShop", order.goodsId)["Reward"]);
}

// ---- Time-limited gifts. Each has a row of "Activity" and a time of its own. Only those on sale are listed.

void listLimitedGifts(RunningActivity& event) {
  // The list is built anew each time. A gift whose window has closed drops out together with its
  // `buyTimes`.
  Value gifts = Value::map();
  const Value giftIds = event.getSetting("gifts");
  for (const Value& id : giftIds.items()) {
    const Value& settings = DataReader::requireDataByNameIdAndKey("Activity", id.text(), "ActivityConfig");
    const CalendarPhase window = Calendar::now(event.player.getServer(), settings["calendar"].text());
    if (!window.isOpen) continue;
    // The calendar counts in seconds, while the listed times are in milliseconds, as
    // checkLimitedGift needs for its comparison with `nowMs`. A start of 1700000000 becomes
    // 1700000000000.
    const Value times = Value::map({{"openTs", window.start * 1000}, {"finishTs", window.end * 1000}});
    const Value known = event.get({"gifts", id.text()});
    // While the window is the same, the known entry stays and keeps its counts. A new window gives
    // a fresh entry without `buyTimes`, so the packs can be bought again.
    gifts.set(id.text(), known["timeStamp"] == times ? known : Value::map({{"activityId", id}, {"timeStamp", times}}));
  }
  event.set("gifts", gifts);
}

// An order names a row of `TimePurchase`, but the state is kept under the gift to which that row
// belongs. Checking and delivering must both go through this step to reach the same entry.
std::string giftIdOf(const Orders::Order& order) {
  return DataReader::requireDataByNameIdAndKey("TimePurchase", order.goodsId, "Activity").asText();
}

Value orderLimitedGift(Call& call, RunningActivity& event) {
  return orderInEvent(event, call.record("TimePurchase", "taskId"));
}

void checkLimitedGift(Record& player, const Orders::Order& order) {
  const std::string giftId = giftIdOf(order);
  const Value gift = eventOf(player, order).get({"gifts", giftId});
  // A gift that is no longer listed has no `finishTs`, which reads as 0, so the order is refused
  // just as it is after the end of the window.
  Parameters::require(player.getServer().nowMs() < gift["timeStamp"]["finishTs"].asInt(), GS_WRONG_TIME);
  // The limit belongs to the gift and is 1 when none is given, but it is applied to each row of
  // `TimePurchase` separately, since the counts are kept by `goodsId`.
  const int64_t limit = DataReader::getDataByNameIdAndKey("Activity", giftId, "times").asInt(1);
  Parameters::require(gift["buyTimes"][order.goodsId].asInt() < limit, GS_NONE_LEFT);
}

Value deliverLimitedGift(Record& player, const Orders::Order& order) {
  eventOf(player, order).add({"gifts", giftIdOf(order), "buyTimes", order.goodsId}, 1);
  return Payout::give(player, DataReader::requireRecordById("TimePurchase", order.goodsId)["Reward"]);
}

// ---- The gift for the day's first order. Each day is a run of the event, so a gift that isn't claimed comes by mail.

void earnDailyGift(Record& player) {
  // Runs after the delivery of any seller's order. A status that is already on is left alone, so a
  // second order on the same day doesn't bring back a gift that was claimed.
  for (RunningActivity& event : Activities::findByType(player, "DAILYFIRSTCHARGE"))
    if (!event.get("status").isOn()) event.set("status", PrivilegeRewardStatus::kCanGet);
}

Value claimDailyGift(Call& call, RunningActivity& event) {
  // Two tests, so that the player hears the right reason: no status means that no order was
  // delivered yet, and a status other than `kCanGet` means that the gift is gone.
  call.require(event.get("status").isOn(), GS_NOT_DONE);
  call.require(event.get("status") == PrivilegeRewardStatus::kCanGet, GS_TAKEN_ALREADY);
  event.set("status", PrivilegeRewardStatus::kHasGot);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, event.getSetting("reward"))}});
}

// Only names what is still owed and gives nothing itself. A gift that was claimed or never earned
// yields an empty value.
Value listUnclaimedDailyGift(RunningActivity& event) {
  return event.get("status") == PrivilegeRewardStatus::kCanGet ? Payout::listOf(event.getSetting("reward")) : Value();
}

// ---- Daily packs

void restockDailyPacks(RunningActivity& event) { event.set("bought", Value::map()); }

Value orderDailyPack(Call& call, RunningActivity& event) {
  return orderInEvent(event, call.record("DailyPurchase", "id"));
}

void checkDailyPack(Record& player, const Orders::Order& order) {
  const int64_t limit = DataReader::requireRecordById("DailyPurchase", order.goodsId)["Times"].asInt();
  // A pack that wasn't bought today has no entry and counts as 0. With `Times` at 2, the counts 0
  // and 1 pass and 2 is refused.
  Parameters::require(eventOf(player, order).get({"bought", order.goodsId}).asInt() < limit, GS_NONE_LEFT_TODAY);
}

Value deliverDailyPack(Record& player, const Orders::Order& order) {
  // The purchase counts for the day on which it is delivered, since restockDailyPacks empties
  // `bought` on each new day.
  eventOf(player, order).add({"bought", order.goodsId}, 1);
  return Payout::give(player, DataReader::requireRecordById("DailyPurchase", order.goodsId)["Reward"]);
}

}  // namespace

// Each event that sells for money needs its request, its check and its delivery here under the
// same type. listLimitedGifts hangs on three hooks because windows open and close while the event
// itself keeps running.
extern const Operations kOfferOperations = Operations()
                                               .on(Activities::kAct, "FUND:101", joinFund)
                                               .on(Activities::kAct, "FUND:102", claimFundRow)
                                               .on(Shares::kVeteran, "fund", Shares::kEvents, joinVeteranToFund)
                                               .on(Activities::kBegin, "GIFTSHOP", openGiftShop)
                                               .on(Activities::kNewDay, "GIFTSHOP", restockDailyGifts)
                                               .on(Activities::kAct, "GIFTSHOP:101", buyShopGift)
                                               .on(Orders::kCheck, "GIFTSHOP", checkShopGift)
                                               .on(Orders::kDeliver, "GIFTSHOP", deliverShopGift)
                                               .on(Activities::kBegin, "TimePurchase", listLimitedGifts)
                                               .on(Activities::kNewDay, "TimePurchase", listLimitedGifts)
                                               .on(Activities::kRefresh, "TimePurchase", listLimitedGifts)
                                               .on(Activities::kAct, "TimePurchase:101", orderLimitedGift)
                                               .on(Orders::kCheck, "TimePurchase", checkLimitedGift)
                                               .on(Orders::kDeliver, "TimePurchase", deliverLimitedGift)
                                               .on(Orders::kDelivered, earnDailyGift)
                                               .on(Activities::kAct, "DAILYFIRSTCHARGE:101", claimDailyGift)
                                               .on(Activities::kEnd, "DAILYFIRSTCHARGE", listUnclaimedDailyGift)
                                               .on(Activities::kNewDay, "DAILYPURCHASE", restockDailyPacks)
                                               .on(Activities::kAct, "DAILYPURCHASE:101", orderDailyPack)
                                               .on(Orders::kCheck, "DAILYPURCHASE", checkDailyPack)
                                               .on(Orders::kDeliver, "DAILYPURCHASE", deliverDailyPack);
