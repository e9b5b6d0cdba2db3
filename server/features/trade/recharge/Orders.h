#pragma once

#include <string>

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What is bought with money. A request only places the order; the goods come when the payment is told, exactly once.
//
//   Value buy(Call& call) { return Orders::place(call.player, {"SHOP", goods["Pay"].asText(), goodsId}); }
//   Operations().on(10402, buy).on(Orders::kCheck, "SHOP", requireInStock).on(Orders::kDeliver, "SHOP", handOver)
namespace Orders {

struct Order {
  // Who sells it: the key of the hooks.
  std::string mall;
  // The record of "Pay" that prices it.
  std::string payId;
  std::string goodsId;
  // Whatever else the seller needs at delivery. The game never sees it.
  Value details;
};

// Checks it, and gives the whole answer of the request: {`order`}. It replaces the order that the player has open.
Value place(Record& player, const Order& order);

// Refuses when he may not have it, and changes nothing. Asked at the order and again at delivery.
inline const ServerHook<void(Record& player, const Order& order)> kCheck{"Orders::kCheck", HookName::kOneForEachKey};
// Counts the purchase and gives the goods (`Payout::give`); answers with the list of what came.
inline const ServerHook<Value(Record& player, const Order& order)> kDeliver{"Orders::kDeliver",
                                                                            HookName::kOneForEachKey};
// After any delivery, when `vipExp` has grown by the `Diamonds` of its record of "Pay".
inline const ServerHook<void(Record& player)> kDelivered{"Orders::kDelivered"};

}  // namespace Orders
