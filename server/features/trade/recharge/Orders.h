#pragma once

#include <string>

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// Orders are how players buy things for money. A request only places the order. The goods are given when the payment is
// reported, exactly once.
//
//   Value buy(Call& call) { return Orders::place(call.player, {"SHOP", goods["Pay"].asText(), goodsId}); }
//   Operations().on(10402, buy).on(Orders::kCheck, "SHOP", requireInStock).on(Orders::kDeliver, "SHOP", handOver)
namespace Orders {

struct Order {
  // The seller, which is the key of the hooks below.
  std::string mall;
  // The id of the record of "Pay" with the price.
  std::string payId;
  std::string goodsId;
  // Whatever else the seller needs at delivery. The game never sees it.
  Value details;
};

// Checks and places an order, in place of the one that the player has open. Returns the request's whole answer,
// {`order`}.
Value place(Record& player, const Order& order);

// Refuses the order if the player may not have the goods, and changes nothing. It runs when the order is placed and
// again at delivery. The key is the seller.
inline const ServerHook<void(Record& player, const Order& order)> kCheck{"Orders::kCheck", HookName::kOneForEachKey};
// Counts the purchase and gives the goods (`Payout::give`). Returns the list of what the player got. The key is the
// seller.
inline const ServerHook<Value(Record& player, const Order& order)> kDeliver{"Orders::kDeliver",
                                                                            HookName::kOneForEachKey};
// Runs after each delivery. By then `vipExp` has grown by the `Diamonds` of the order's record of "Pay".
inline const ServerHook<void(Record& player)> kDelivered{"Orders::kDelivered"};

}  // namespace Orders
