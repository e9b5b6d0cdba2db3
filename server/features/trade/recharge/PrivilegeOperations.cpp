// Month cards, membership and subscription.

#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/features/trade/recharge/Privileges.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/world/Count.h"

namespace {

// Each period keeps its `endTime` in milliseconds. Month cards have one period for each card id
// below their place.
const RecordPath kMemberPlace{"recharge", "member"}, kSubscribePlace{"recharge", "subscribe"},
    kMonthCardsPlace{"recharge", "monthCards"};

// Negative once the period is over. A period that was never bought has no `endTime`, which reads
// as 0, so it counts as long over.
int64_t getMsLeft(const Record& player, const RecordPath& period) {
  return player.get(period / "endTime").asInt() - player.getServer().nowMs();
}

// Adds the days to what is left, or to the present moment if nothing is. With 5 days left, 30 more
// end in 35 days. A period that ended 10 days ago ends in 30 days, not in 20.
void extendPeriod(Record& player, const RecordPath& period, int64_t days) {
  const int64_t from = player.getServer().nowMs() + std::max<int64_t>(getMsLeft(player, period), 0);
  player.set(period / "endTime", from + days * PaymentRules::kDayMs);
}

// Works out the reward's status from the period and from today's count. Claims don't rely on this
// status, so it must be refreshed after each change of either one.
void showDailyReward(Record& player, const RecordPath& period, const Count& today) {
  using enum PrivilegeRewardStatus;
  // A player who never had this period gets no status at all.
  if (!player.get(period / "endTime")) return;
  player.update(period / "rewardStatus", getMsLeft(player, period) <= 0 ? kCannotGet
                                         : today.getLeft() > 0          ? kCanGet
                                                                        : kHasGot);
}

// Each card has a count of its own, so claiming the reward of one leaves the others open.
void showMonthCards(Record& player) {
  const Value cards = player.get(kMonthCardsPlace);
  for (const auto& [id, card] : cards.entries())
    showDailyReward(player, kMonthCardsPlace / id, Count(player, "MonthCardReward", id));
}

// Copies what the clock says into the fields `isPurchased` and the level, for both periods.
// Between two runs these fields can lag behind, so the rules go by Privileges::isMember and
// Privileges::isSubscriber.
void showMembership(Record& player) {
  for (const auto& [period, level] : {std::pair{&kMemberPlace, "memberLevel"}, {&kSubscribePlace, "subscribeLevel"}}) {
    if (!player.get(*period / "endTime")) continue;
    const bool isRunning = getMsLeft(player, *period) > 0;
    player.update(*period / "isPurchased", isRunning);
    player.update(level, isRunning ? 1 : 0);
  }
  showDailyReward(player, kMemberPlace, Count(player, "MemberReward"));
}

// Acts only if a level is still on although its period has run out.
void endMemberships(Record& player) {
  if ((player["memberLevel"].isOn() && !Privileges::isMember(player)) ||
      (player["subscribeLevel"].isOn() && !Privileges::isSubscriber(player)))
    showMembership(player);
}

Value orderMonthCard(Call& call) {
  const Value& card = call.record("MonthCard", "id");
  return Orders::place(call.player, {"MONTHCARD", card["Pay"].asText(), card["Id"].asText()});
}

Value deliverMonthCard(Record& player, const Orders::Order& order) {
  const Value& card = DataReader::requireRecordById("MonthCard", order.goodsId);
  // Extends a running card, so one that is bought early loses no days.
  extendPeriod(player, kMonthCardsPlace / order.goodsId, card["Days"].asInt());
  showMonthCards(player);
  return Payout::give(player, card["Reward"]);
}

Value claimMonthCardReward(Call& call) {
  const Value& card = call.record("MonthCard", "id");
  // Goes by the clock and not by the shown status, which may be older than the end of the card.
  call.require(getMsLeft(call.player, kMonthCardsPlace / card["Id"].text()) > 0, GS_NOT_OPEN);
  Count(call.player, "MonthCardReward", card["Id"].text()).use(1, GS_TAKEN_ALREADY);
  // Comes after the count was used, so that the status turns to `kHasGot`.
  showMonthCards(call.player);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, card["DailyReward"])}});
}

// Every other type is treated as a subscription.
bool sellsMembership(const Value& row) { return row["Type"].text() == "MEMBER"; }

Value orderMembership(Call& call) {
  const Value& row = call.record("Member", "configId");
  // The request names the type besides the row, and the two must agree.
  call.require(call.text("type") == row["Type"].text());
  return Orders::place(call.player, {"MEMBER", row["Pay"].asText(), row["Id"].asText()});
}

// Allows a purchase only when little of the period is left. If `MemberBuyCondition` is 3, a player
// with 3 days left or fewer may buy and one with 4 may not. A first purchase passes, since its
// time left is negative.
void requireRenewalDue(Record& player, const Orders::Order& order) {
  const Value& row = DataReader::requireRecordById("Member", order.goodsId);
  const int64_t mostMs = DataReader::getConfigValue("MemberBuyCondition").asInt() * PaymentRules::kDayMs;
  Parameters::require(getMsLeft(player, sellsMembership(row) ? kMemberPlace : kSubscribePlace) <= mostMs,
                      PaymentRules::kRunsTooLong);
}

// Shared by paid orders and veterans. Extending comes before showMembership, which reads the new
// `endTime`.
void grantMembership(Record& player, const Value& row, int64_t days) {
  const RecordPath& period = sellsMembership(row) ? kMemberPlace : kSubscribePlace;
  player.update(period / "type", row["Type"]);
  extendPeriod(player, period, days);
  showMembership(player);
  // A subscription ends here. Only a membership brings the frame, which lasts as many days as were
  // bought.
  if (!sellsMembership(row)) return;
  const Value frame =
      Value::map({{"code", DataReader::getConfigValue("MemberFrameId")}, {"amount", 1}, {"days", days}});
  Payout::give(player, Value::list({frame}));
}

Value deliverMembership(Record& player, const Orders::Order& order) {
  const Value& row = DataReader::requireRecordById("Member", order.goodsId);
  grantMembership(player, row, row["Days"].asInt());
  // Lists only the row's own reward. The frame was given in grantMembership and isn't part of this
  // answer.
  return row["Reward"].text().empty() ? Value::list() : Payout::give(player, row["Reward"]);
}

Value claimMemberReward(Call& call) {
  // Only the membership has a daily reward, so the type of a subscription is refused.
  call.require(call.text("type") == "MEMBER");
  call.require(Privileges::isMember(call.player), PaymentRules::kNoMember);
  Count(call.player, "MemberReward").use(1, GS_TAKEN_ALREADY);
  showMembership(call.player);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, DataReader::getConfigValue("MemberDailyReward"))}});
}

// Grants 2 days of membership and 18 days of the month card directly. No order is involved, so the
// purse and `vipExp` stay as they are.
void makeVeteranMember(Record& veteran) {
  grantMembership(veteran, DataReader::requireRecordById("Member", "Member"), 2);
  extendPeriod(veteran, kMonthCardsPlace / "MonthCard", 18);
  showMonthCards(veteran);
}

}  // namespace

// Both read the clock at each call, so a privilege ends on time even before the stored level is
// updated.
bool Privileges::isMember(const Record& player) { return getMsLeft(player, kMemberPlace) > 0; }
bool Privileges::isSubscriber(const Record& player) { return getMsLeft(player, kSubscribePlace) > 0; }

// The catch-up hook lowers levels that have run out, and the two resets work out the reward
// statuses again for the new day.
extern const Operations kPrivilegeOperations = Operations()
                                                   .lockedBy(PaymentRules::kFeature)
                                                   .on(42301, orderMonthCard)
                                                   .on(42302, orderMembership)
                                                   .on(42303, claimMemberReward)
                                                   .on(42304, claimMonthCardReward)
                                                   .on(Orders::kDeliver, "MONTHCARD", deliverMonthCard)
                                                   .on(Orders::kCheck, "MEMBER", requireRenewalDue)
                                                   .on(Orders::kDeliver, "MEMBER", deliverMembership)
                                                   .on(Players::kCatchUp, endMemberships)
                                                   .on(Resets::kAt, "MemberDailyReset", showMembership)
                                                   .on(Resets::kAt, "MonthCardReset", showMonthCards)
                                                   .on(Shares::kVeteran, "member", Shares::kGrowth, makeVeteranMember);
