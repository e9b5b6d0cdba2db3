// Buying, refreshing and selling in the shops.

#include "database/DataReader.h"
#include "qel/rules/shop/ShopRules.h"
#include "server/core/Call.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/features/trade/shop/ShopStock.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/world/Count.h"

namespace {

constexpr int64_t kMostInOnePurchase = 9999;

Value getShops(Call& call) { return ShopStock::restockAll(call.player); }

// Restocks before it answers, so the player sees goods that can be bought. The unlock check comes
// first, as restock() itself doesn't look at it.
Value getShop(Call& call) {
  const Value& shop = call.record("Shop", "shopId");
  Conditions::requireUnlocked(call.player, shop["UnlockSystem"].text());
  ShopStock stock(call.player, shop);
  stock.restock();
  return stock.getData();
}

void noteBought(Record& player, const Value& goods, int64_t count) {
  Deeds::note(player, "shopBought", count, goods["Shop"].text());
}

// Never restocks: if the time of the stock is over, requireOnSale refuses, and the player has to
// fetch the shop again. Goods for game currency are settled here, those for money through an
// order.
Value buyGoods(Call& call) {
  ShopStock stock(call.player, call.record("Shop", "shopId"));
  const std::string positionId = call.text("positionId");
  const int64_t count = call.integer("count", 1, kMostInOnePurchase);
  const Value& goods = stock.requireOnSale(positionId, count);
  if (goods["Pay"].isOn()) {
    // An order stands for a single piece, since checkShopOrder and deliverShopOrder both work with
    // a count of 1. The position goes along as the order's details, so that they can find it
    // again.
    call.require(count == 1);
    return Orders::place(call.player, {"SHOP", goods["Pay"].asText(), goods["Id"].asText(), positionId});
  }
  // The price is for one piece, and the count multiplies it: 3 pieces at 50 cost 150. The reward
  // below is multiplied by the same count.
  Payout::charge(call.player, Payout::one(goods["CostType"], goods["Price"].asInt()), count);
  stock.countPurchase(positionId, count);
  noteBought(call.player, goods, count);
  const Value rewards = Payout::times(goods["Reward"], static_cast<double>(count));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewards)}});
}

// An order names its goods but not its shop, so the shop is looked up through the goods' record.
ShopStock getStockOf(Record& player, const Orders::Order& order) {
  const Value& shopId = DataReader::requireRecordById("ShopGoods", order.goodsId)["Shop"];
  return {player, DataReader::requireRecordById("Shop", shopId)};
}

void checkShopOrder(Record& player, const Orders::Order& order) {
  const Value& onSale = getStockOf(player, order).requireOnSale(order.details.asText(), 1);
  // The position may have been filled with other goods since the order was placed. Being on sale
  // isn't enough, it must still be the same goods.
  Parameters::require(onSale["Id"].text() == order.goodsId, ShopRules::kStockIsOver);
}

// The reward comes from the goods that the order names, not from what the position holds now. The
// purchase is counted and noted as in buyGoods.
Value deliverShopOrder(Record& player, const Orders::Order& order) {
  const Value& goods = DataReader::requireRecordById("ShopGoods", order.goodsId);
  getStockOf(player, order).countPurchase(order.details.asText(), 1);
  noteBought(player, goods, 1);
  return Payout::give(player, goods["Reward"]);
}

Value refreshShop(Call& call) {
  const Value& shop = call.record("Shop", "shopId");
  ShopStock stock(call.player, shop);
  // Stock whose time is over is renewed by restock() anyway, so the request is refused before it
  // uses up one of the day's refreshes.
  stock.requireFresh();
  Count refreshes(call.player, "ShopRefresh", shop["Id"].text());
  // With "RefreshTimes" at 3, a player who has had 2 may still refresh, and one who has had 3 may
  // not.
  call.require(refreshes.getBought() < shop["RefreshTimes"].asInt(), GS_NONE_LEFT_TODAY);
  refreshes.buy();
  stock.drawAnew();
  return {};
}

// Sells every item in the bag that isSellable accepts, in full. The gold is added up and paid
// once: 3 items at 20 and 2 at 5 give 70.
Value sellAll(Call& call) {
  const Value items = call.player.get("bag.items");
  int64_t sold = 0, gold = 0;
  for (const auto& [id, entry] : items.entries()) {
    const Value& item = DataReader::getRecordById("Item", id);
    const int64_t count = entry["count"].asInt();
    if (count <= 0 || !ShopRules::isSellable(item)) continue;
    Inventory::take(call.player, id, count);
    sold += count;
    gold += count * item["SellPrice"].asInt();
  }
  // Tests the number of items and not the gold, so items with a price of 0 still count as sold.
  call.require(sold > 0, ShopRules::kNothingToSell);
  return Value::map({{"rewards", Payout::give(call.player, Payout::one("IR_Gold", gold))}});
}

// The result isn't needed at login, just the renewed stock in the player's data.
void restockAtLogin(Call& call, Value&) { ShopStock::restockAll(call.player); }

void fillVeteransPurse(Record& veteran) {
  const Value& share = DataReader::getConfigValue("Shop_Veteran");
  for (const auto& [id, shop] : DataReader::getDataTable("Shop").entries()) {
    const std::string_view coin = shop["RsShow"].text();
    if (coin.empty()) continue;
    // Fills each shop's coin up to "coins" instead of adding that amount: with 1000 wanted and 400
    // held, 600 are given. If two shops share a coin, the second finds nothing lacking.
    const int64_t lacking = share["coins"].asInt() - Inventory::count(veteran, coin);
    if (lacking > 0) Inventory::give(veteran, coin, lacking);
  }
  // These items are given in full, whatever the veteran already holds.
  for (const auto& [id, count] : share["items"].entries()) Inventory::give(veteran, id, count.asInt());
}

}  // namespace

extern const Operations kShopOperations = Operations()
                                              .on(42200, getShops)
                                              .on(42201, getShop)
                                              .on(42202, buyGoods)
                                              .on(42203, refreshShop)
                                              .on(42204, sellAll)
                                              .on(Orders::kCheck, "SHOP", checkShopOrder)
                                              .on(Orders::kDeliver, "SHOP", deliverShopOrder)
                                              .on(Resets::kResult, "Shop_Reset", ShopStock::restockAll)
                                              .on(Shares::kVeteran, "shop", Shares::kEvents, fillVeteransPurse)
                                              .onLogin(restockAtLogin);
