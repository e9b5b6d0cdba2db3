// The mint, an event: the lucky cat, the main mall, and the random mall with its batches and its cart.

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/shop/MintageRules.h"
#include "qel/rules/shop/ShopRules.h"
#include "server/core/GameServer.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

using MintageRules::CartChange;
using MintageRules::MallPrice;

constexpr int64_t kSecondsPerHour = 3600;

// Turns a setting in hours into seconds, the unit of the start time and of now(): 4 hours give
// 14400.
int64_t getSeconds(const RunningActivity& mint, std::string_view hoursKey) {
  return mint.getSetting(hoursKey).asInt() * kSecondsPerHour;
}

// Charges the costs. What is spent of the event's own coins is counted for the lucky cat.
void payInMint(RunningActivity& mint, const Value& costs) {
  Payout::charge(mint.player, costs);
  // A purchase may cost something else than the event's coin, so each cost is compared with
  // "ItemID". The sum in "spent" later raises what letCoinsRain pays.
  for (const Value& cost : costs.items())
    if (cost["code"] == mint.getSetting("ItemID")) mint.add("spent", cost["amount"].asInt());
}

// ---- Rounds and batches

Value drawRandomGoods(const RunningActivity& mint) {
  std::vector<Value> pool;
  for (const Value& goods : Activities::getRowsOf("MintageGoods", mint.getRealId()).items())
    if (!goods["IsFixed"].isOn()) pool.push_back(goods["Id"]);
  Lots::shuffle(pool);
  // Cutting a shuffled list gives a random choice without repeats. The minimum keeps resize from
  // growing the list: with 5 goods and "RandomGoods" at 8, all 5 stay and no empty values are
  // added.
  pool.resize(std::min(pool.size(), static_cast<size_t>(mint.getSetting("RandomGoods").asInt())));
  return Value::takeList(pool);
}

// Batches are numbered from 0 at the event's start. With batches of 4 hours, a call 5 hours in
// computes 18000 / 14400 = 1, and that batch ends 28800 seconds after the start. "BatchHours" must
// not be 0, as it is the divisor.
void renewBatch(RunningActivity& mint) {
  const int64_t length = getSeconds(mint, "BatchHours");
  const int64_t batch = (mint.player.getServer().now() - mint.getStartTime()) / length;
  // Repeated calls within a batch must change nothing, or they would redraw the goods and empty
  // the cart. The default of -1 matches no running batch, so the first call draws.
  if (mint.get("batch").asInt(-1) == batch) return;
  mint.set("batch", batch);
  // Stored in milliseconds, because requireInBatch compares it with nowMs().
  mint.set("nextRefreshTime", (mint.getStartTime() + (batch + 1) * length) * 1000);
  mint.set("randomGoods", drawRandomGoods(mint));
  // Purchase limits count per batch, and the cart may hold goods that are no longer drawn, so both
  // start empty.
  mint.set("goodsBought", Value::map());
  mint.set("cart", Value::map());
}

// Prepares the values that stay the same for the whole event, then draws the first batch. The
// cart's times become text in the config, while mallCloseTime is a number in milliseconds that
// requireInMall checks.
void beginMintRound(RunningActivity& mint) {
  const auto describe = [](int64_t time) { return TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", time); };
  mint.set("config.CartStart", describe(mint.getStartTime() + getSeconds(mint, "CartFromHours")));
  mint.set("config.CartEnd", describe(mint.getEndTime()));
  mint.set("mallCloseTime", (mint.getStartTime() + getSeconds(mint, "MallHours")) * 1000);
  renewBatch(mint);
}

// Sets the purchase count of the event's free goods back to 0, so that their limit holds for a
// day. Goods for money or items keep their count across days.
void restockFreeGoods(RunningActivity& mint) {
  for (const Value& goods : Activities::getRowsOf("MintageMall", mint.getRealId()).items())
    if (goods["Type"] == MallPrice::kFree) mint.set({"mallBought", goods["Id"].text()}, 0);
}

// ---- The cat

Value letCoinsRain(Call& call, RunningActivity& mint) {
  // lastCatTime is kept in milliseconds, but isSameDay is given seconds here.
  const int64_t lastRain = mint.get("lastCatTime").asInt() / 1000;
  call.require(!TimeUtil::isSameDay(lastRain, call.server.now(), kGameDay), GS_NONE_LEFT_TODAY);
  // The player must hold at least one coin of the event, but the cat takes none.
  call.require(Inventory::count(call.player, mint.getSetting("ItemID").text()) > 0, GS_TOO_LITTLE);
  mint.set("lastCatTime", call.server.nowMs());
  const Value cat = mint.getSetting("Cat");
  // The division drops the remainder. With least 10, coinsForOne 100 and 250 coins spent, the cat
  // earns 10 + 2 = 12, and if most is 11 it pays 11. "spent" isn't reset here, so earlier spending
  // counts again on a later day.
  const int64_t earned = cat["least"].asInt() + mint.get("spent").asInt() / cat["coinsForOne"].asInt();
  const Value rewards = Payout::one("IR_Diamond", std::min(earned, cat["most"].asInt()));
  return Value::map({{"rewards", Payout::give(call.player, rewards)}});
}

// ---- Main mall

void requireInMall(const RunningActivity& mint, const Value& goods) {
  Parameters::require(goods["Activity"].text() == mint.getRealId());
  // Both sides are in milliseconds. The mall has its own closing time, set in beginMintRound from
  // "MallHours", apart from the end of the event.
  Parameters::require(mint.player.getServer().nowMs() < mint.get("mallCloseTime").asInt(), MintageRules::kMallIsClosed);
  const int64_t bought = mint.get({"mallBought", goods["Id"].text()}).asInt();
  Parameters::require(!MintageRules::isSoldOut(bought, goods["BuyLimitTimes"].asInt()), ShopRules::kSoldOut);
}

// Goods are paid for with money, with items or not at all. A type that is neither kMoney nor kItem
// passes both branches and is given without a charge.
Value buyInMall(Call& call, RunningActivity& mint) {
  const Value& goods = call.record("MintageMall", "mallId");
  requireInMall(mint, goods);
  // Money only places an order here. The purchase is counted and the reward given in
  // deliverMallOrder, so this branch must return before the count below. The activity's id travels
  // as the order's details.
  if (goods["Type"] == MallPrice::kMoney)
    return Orders::place(call.player, {"MINTAGE", goods["Pay"].asText(), goods["Id"].asText(), mint.getId()});
  if (goods["Type"] == MallPrice::kItem)
    payInMint(mint, Payout::one(goods["ItemPay"]["item"], goods["ItemPay"]["amount"].asInt()));
  mint.add({"mallBought", goods["Id"].text()}, 1);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, goods["Reward"])}});
}

// Applies the same checks to an order as to a direct purchase. The activity is found through the
// id in the order's details.
void checkMallOrder(Record& player, const Orders::Order& order) {
  requireInMall(Activities::require(player, order.details.text()),
                DataReader::requireRecordById("MintageMall", order.goodsId));
}

// Makes up for what buyInMall leaves undone for money: it adds the one purchase to the count and
// gives the reward.
Value deliverMallOrder(Record& player, const Orders::Order& order) {
  Activities::require(player, order.details.text()).add({"mallBought", order.goodsId}, 1);
  return Payout::give(player, DataReader::requireRecordById("MintageMall", order.goodsId)["Reward"]);
}

// ---- Random mall

void requireInBatch(const RunningActivity& mint, const Value& goods) {
  const Value drawn = mint.get("randomGoods");
  // Fixed goods are in every batch, so it is enough that they belong to this event. Other goods
  // must be in the drawn list, which drawRandomGoods fills from this event's rows.
  const bool isListed = goods["IsFixed"].isOn() ? goods["Activity"].text() == mint.getRealId()
                                                : std::ranges::count(drawn.items(), goods["Id"]) > 0;
  // The time is checked too, because the old list stays in place until renewBatch runs.
  Parameters::require(isListed && mint.player.getServer().nowMs() < mint.get("nextRefreshTime").asInt(),
                      ShopRules::kStockIsOver);
}

// The limit may differ from batch to batch. With a limit of 5 and 2 bought, 3 are left. Goods
// without a limit report kMostInCart however many were bought, which still bounds the cart.
int64_t getLeftInBatch(const RunningActivity& mint, const Value& goods) {
  const int64_t limit = MintageRules::getOfBatch(goods["BuyLimitTimes"], mint.get("batch").asInt());
  if (limit == MintageRules::kNoLimit) return MintageRules::kMostInCart;
  return limit - mint.get({"goodsBought", goods["Id"].text()}).asInt();
}

// A count of 0 removes the entry instead of storing it. settleCart relies on this when it takes an
// empty map for an empty cart.
void putInCart(RunningActivity& mint, std::string_view goodsId, int64_t count) {
  Value cart = mint.get("cart");
  if (count > 0)
    cart.set(goodsId, count);
  else
    cart.erase(goodsId);
  mint.set("cart", cart);
}

// Counts the purchase. Returns the list of what the player is to get.
Value takeFromBatch(RunningActivity& mint, const Value& goods, int64_t count) {
  // The caller has to charge the price. This function checks and counts, for direct purchases and
  // for the cart alike.
  requireInBatch(mint, goods);
  Parameters::require(count <= getLeftInBatch(mint, goods), ShopRules::kSoldOut);
  mint.add({"goodsBought", goods["Id"].text()}, count);
  return Payout::times(goods["Reward"], static_cast<double>(count));
}

Value buyInBatch(Call& call, RunningActivity& mint) {
  const Value& goods = call.record("MintageGoods", "goodsId");
  const int64_t amount = call.integer("amount", 1, MintageRules::kMostAtOnce);
  const Value rewards = takeFromBatch(mint, goods, amount);
  payInMint(mint, Payout::one(goods["CostItem"], goods["Price"].asInt() * amount));
  // The cart never holds more than the player may still buy.
  const std::string_view id = goods["Id"].text();
  // This must come after takeFromBatch, whose new count getLeftInBatch reads. With a limit of 5, 4
  // in the cart and 3 just bought, 2 are left, so the cart shrinks to 2.
  putInCart(mint, id, std::min(mint.get({"cart", id}).asInt(), getLeftInBatch(mint, goods)));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewards)}});
}

// The cart opens after the first "CartFromHours" hours. No end is checked here, since the
// "CartEnd" shown to the player is the end of the event itself.
void requireCartTime(const RunningActivity& mint) {
  const int64_t start = mint.getStartTime() + getSeconds(mint, "CartFromHours");
  Parameters::require(start < mint.player.getServer().now(), MintageRules::kNoCartTime);
}

// Changes one entry of the cart without charging or reserving anything. Purchases are counted when
// settleCart runs.
Value changeCart(Call& call, RunningActivity& mint) {
  const Value& goods = call.record("MintageGoods", "goodsId");
  const auto change = static_cast<CartChange>(call.integer("type", 0, 2));
  requireCartTime(mint);
  requireInBatch(mint, goods);
  const std::string_view id = goods["Id"].text();
  const int64_t held = mint.get({"cart", id}).asInt();
  if (change == CartChange::kAddOne) {
    // The comparison is strict because one more is about to be added: with 3 left to buy, a cart
    // that holds 2 may grow and one that holds 3 may not.
    call.require(held < getLeftInBatch(mint, goods), MintageRules::kCartIsFull);
    putInCart(mint, id, held + 1);
  } else {
    call.require(held > 0, MintageRules::kCartIsEmpty);
    // The remaining kind of change empties the entry at once, through the count of 0.
    putInCart(mint, id, change == CartChange::kTakeOneOut ? held - 1 : 0);
  }
  return {};
}

// Buys the whole cart in one request. Each entry passes the checks of takeFromBatch again, as the
// batch may have ended since the goods were put in.
Value settleCart(Call& call, RunningActivity& mint) {
  requireCartTime(mint);
  const Value cart = mint.get("cart");
  call.require(!cart.empty(), MintageRules::kCartIsEmpty);
  Value rewards = Value::list();
  for (const auto& [id, count] : cart.entries())
    rewards.add(takeFromBatch(mint, DataReader::requireRecordById("MintageGoods", id), count.asInt()));
  // The costs of all entries are charged together, through payInMint, so that the event's coins
  // count for the cat here too.
  payInMint(mint, MintageRules::getCartCosts(cart));
  mint.set("cart", Value::map());
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, Rewards::merge(rewards))}});
}

}  // namespace

extern const Operations kMintageOperations = Operations()
                                                 .on(Activities::kBegin, "MINTAGE", beginMintRound)
                                                 .on(Activities::kNewDay, "MINTAGE", restockFreeGoods)
                                                 .on(Activities::kRefresh, "MINTAGE", renewBatch)
                                                 .on(Activities::kAct, "MINTAGE:101", letCoinsRain)
                                                 .on(Activities::kAct, "MINTAGE:102", buyInMall)
                                                 .on(Activities::kAct, "MINTAGE:103", buyInBatch)
                                                 .on(Activities::kAct, "MINTAGE:104", changeCart)
                                                 .on(Activities::kAct, "MINTAGE:105", settleCart)
                                                 .on(Orders::kCheck, "MINTAGE", checkMallOrder)
                                                 .on(Orders::kDeliver, "MINTAGE", deliverMallOrder);
