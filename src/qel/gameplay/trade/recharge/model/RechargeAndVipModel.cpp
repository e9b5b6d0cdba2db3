/*
 * Merges the server's changes into the record of purchases and hands the nested parts to their own
 * `synchronize`. Ids and levels are only ever added to the sets.
 */
#include "qel/gameplay/trade/recharge/model/RechargeAndVipModel.h"

#include "qel/base/server/GameServerAgent.h"

int64_t MonthCard::getMsLeft() const { return endTimeMs - GameServerAgent::remoteTimeMillis(); }

void RechargeAndVipModel::synchronize(const Value& data) {
  // The ids alone count; their values aren't read.
  for (const auto& [id, isBought] : data["packs"].entries()) boughtPacks.insert(id);
  for (const auto& [level, isTaken] : data["vipFree"].entries()) takenFreeGifts.insert(Value(level).asInt32());
  for (const auto& [level, isBought] : data["vipBought"].entries()) boughtGifts.insert(Value(level).asInt32());
  for (const auto& [id, told] : data["monthCards"].entries()) {
    // The first mention of an id creates its card, with end time 0. A field that is missing later
    // keeps its value.
    MonthCard& card = monthCards[id];
    card.endTimeMs = told["endTime"].asInt(card.endTimeMs);
    if (told["rewardStatus"]) card.rewardStatus = static_cast<PrivilegeRewardStatus>(told["rewardStatus"].asInt32());
  }
  member.synchronize(data["member"]);
  subscribe.synchronize(data["subscribe"]);
  guide.synchronize(data["chargeGuide"]);
}
