/*
 * Turns purchases into VIP levels and the gifts that hang on them. Each delivered order raises
 * `vipExp`, a change of `vipExp` raises `vipLevel`, and the level decides which gifts may be
 * taken. The same `vipExp` opens the first-recharge gifts, which are then handed out by login
 * days. Marks in the player's record keep each gift from being taken twice.
 */
#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

// Yields an empty value for a level without a row, which is how raiseVipLevel notices the top
// level.
const Value& vipRowOf(int64_t level) { return DataReader::getRecordById("Vip", level); }

// Climbs from the present level and never lowers it. One purchase can lift a player several
// levels: if levels 1 and 2 need 100 and 300, a `vipExp` of 350 leads from 0 straight to 2.
void raiseVipLevel(Record& player) {
  int64_t level = player["vipLevel"].asInt();
  while (vipRowOf(level + 1) && vipRowOf(level + 1)["NeedDiamond"].asInt() <= player["vipExp"].asInt()) ++level;
  player.update("vipLevel", level);
}

Value orderDiamonds(Call& call) {
  const Value& pack = call.record("DiamondPack", "id");
  return Orders::place(call.player, {"DIAMOND", pack["Pay"].asText(), pack["Id"].asText()});
}

// A player's first purchase of each pack gives twice the diamonds.
Value deliverDiamonds(Record& player, const Orders::Order& order) {
  const RecordPath bought{"recharge", "packs", order.goodsId};
  const int64_t amount = DataReader::requireRecordById("Pay", order.payId)["Diamonds"].asInt();
  // Must be read before the mark is set in the next step. A pack of 60 gives 120 the first time
  // and 60 after that. The doubling doesn't touch `vipExp`, which deliverOrder raises by the plain
  // amount.
  const int64_t factor = player.get(bought).isOn() ? 1 : 2;
  player.update(bought, true);
  return Payout::give(player, Payout::one("IR_Diamond", amount * factor));
}

// Checks and marks a gift, then returns the level's row for the caller to pay out. The kind is the
// field with the marks, so the free and the bought gift of a level are taken independently. Gifts
// of lower levels stay open to a player who has climbed past them.
const Value& takeVipGift(Call& call, std::string_view kind) {
  const int64_t level = call.integer("level", 1, DataReader::getConfigValue("Player_MaxVIPLevel").asInt());
  const std::string key = std::to_string(level);
  call.require(level <= call.player["vipLevel"].asInt(), PaymentRules::kVipTooLow);
  call.require(!call.player.get({"recharge", kind, key}).isOn(), GS_TAKEN_ALREADY);
  call.player.set({"recharge", kind, key}, true);
  return vipRowOf(level);
}

Value claimFreeVipGift(Call& call) {
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, takeVipGift(call, "vipFree")["VipFreeReward"])}});
}

Value buyVipGift(Call& call) {
  const Value& row = takeVipGift(call, "vipBought");
  Payout::charge(call.player, Payout::one("IR_Diamond", row["VipPrice"].asInt()));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, row["VipReward"])}});
}

// Opens each offer once `vipExp` reaches its `NeedDiamond`, whichever seller the orders went to.
// An offer that was reached before is skipped, so its first login day stays fixed.
void reachFirstRecharges(Record& player) {
  for (const auto& [id, offer] : DataReader::getDataTable("FirstRecharge").entries()) {
    const std::string_view key = offer["PlayerKey"].text();
    if (player.get({key, "reachState"}).isOn() || player["vipExp"].asInt() < offer["NeedDiamond"].asInt()) continue;
    player.set({key, "reachState"}, FirstRechargeRewardState::kCanGet);
    // The login day on which the offer was reached. claimFirstRechargeGift counts the days of the
    // gift from here.
    player.set({key, "reachLoginDays"}, player["loginDays"].asInt());
  }
}

Value claimFirstRechargeGift(Call& call) {
  const Value& offer = DataReader::requireRecordById("FirstRecharge", call.integer("category", 1, 2));
  const std::string_view key = offer["PlayerKey"].text();
  const int64_t day = call.integer("day", 1, static_cast<int64_t>(offer["Rewards"].size()));
  const std::string dayKey = std::to_string(day);
  const Value state = call.player[key];
  call.require(state["reachState"].isOn(), GS_NOT_DONE);
  // Day 1 is open at once and each later day needs one more login day. An offer reached on login
  // day 5 gives its day 3 from login day 7 on.
  call.require(call.player["loginDays"].asInt() >= state["reachLoginDays"].asInt() + day - 1, GS_NOT_OPEN);
  call.require(!state["reachRewardGet"][dayKey].isOn(), GS_TAKEN_ALREADY);

  call.player.set({key, "reachRewardGet", dayKey}, 1);
  // `state` was read before this claim was marked, hence the 1. With three rewards and two marks
  // in `state`, this claim is the last and closes the offer.
  if (state["reachRewardGet"].size() + 1 == offer["Rewards"].size())
    call.player.set({key, "reachState"}, FirstRechargeRewardState::kHasGot);
  // Days count from 1, the list from 0.
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, offer["Rewards"][day - 1])}});
}

// Only sets a status that is still off, so an entry that the player has seen doesn't turn new
// again at the next level.
void unlockGuideEntries(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  for (const auto& [id, entry] : DataReader::getDataTable("ChargeGuide").entries()) {
    const RecordPath status{"recharge", "chargeGuide", id, "guideStatus"};
    if (!player.get(status).isOn() && Conditions::areMet(player, entry["Condition"]))
      player.set(status, ChargeGuideStatus::kCanSee);
  }
}

Value seeGuideEntry(Call& call) {
  const RecordPath status{"recharge", "chargeGuide", call.record("ChargeGuide", "id")["Id"].text(), "guideStatus"};
  // An entry must have been unlocked first, or a request could mark it as seen before its
  // condition is met.
  call.require(call.player.get(status).isOn(), GS_NOT_OPEN);
  call.player.update(status, ChargeGuideStatus::kHasSeen);
  return {};
}

void giveVipLevel(Record& player, int64_t level) {
  // Takes the larger value, so a player who already has more `vipExp` loses none.
  player.set("vipExp", std::max(player["vipExp"].asInt(), vipRowOf(level)["NeedDiamond"].asInt()));
  raiseVipLevel(player);
}

// Builds the past of a paying player. The gifts and packs marked here count as used, so they can't
// be claimed and the two packs give no double diamonds.
void makeVeteranVip(Record& veteran) {
  giveVipLevel(veteran, 4);
  veteran.add("vipExp", 1280);
  for (const char* level : {"1", "2"}) veteran.set({"recharge", "vipFree", level}, true);
  veteran.set("recharge.vipBought.1", true);
  for (const char* pack : {"Diamond1", "Diamond5"}) veteran.set({"recharge", "packs", pack}, true);
  // Has to come last, since it compares the offers with the final `vipExp`.
  reachFirstRecharges(veteran);
}

void makeTownsmanVip(Record& townsman, int level) {
  // The upper bound grows by one for every 20 levels and stops at 5. Level 50 gives 2, and level
  // 100 or more gives 5.
  giveVipLevel(townsman, Townsfolk::getRandom(townsman.getId(), "vip").random(0, std::min(level / 20, 5)));
}

}  // namespace

// Orders::kDelivered runs after `vipExp` has grown, which reachFirstRecharges depends on.
extern const Operations kVipOperations = Operations()
                                             .lockedBy(PaymentRules::kFeature)
                                             .on(42300, orderDiamonds)
                                             .on(42305, claimFreeVipGift)
                                             .on(42306, buyVipGift)
                                             .on(42307, claimFirstRechargeGift)
                                             .on(42308, seeGuideEntry)
                                             .on(Orders::kDeliver, "DIAMOND", deliverDiamonds)
                                             .on(Orders::kDelivered, reachFirstRecharges)
                                             .on(Players::kChanged, "vipExp", raiseVipLevel)
                                             .on(Players::kChanged, "level", unlockGuideEntries)
                                             .on(Shares::kVeteran, "vip", Shares::kGrowth, makeVeteranVip)
                                             .on(Shares::kTownsfolk, "vip", Shares::kGrowth, makeTownsmanVip);
