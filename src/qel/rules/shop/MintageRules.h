#pragma once

#include "foundation/Value.h"

// What game and server agree on about the mintage shop.
namespace MintageRules {

inline constexpr int kMallIsClosed = 52210, kNoCartTime = 52211, kCartIsEmpty = 52212, kCartIsFull = 52213;

// `doActivityType`
enum Action { kCat = 101, kBuyInMall, kBuyGoods, kChangeCart, kSettleCart };
enum class CartChange { kAddOne, kTakeOneOut, kTakeAllOut };
// `Type` of "MintageMall"
enum class MallPrice { kMoney = 1, kItem, kFree };

inline constexpr int64_t kNoLimit = -1;
// Of goods without a limit: in one purchase, and in the cart.
inline constexpr int64_t kMostAtOnce = 99, kMostInCart = 999;

inline bool isSoldOut(int64_t bought, int64_t limit) { return limit != kNoLimit && bought >= limit; }

// Batches count from 0, and walk round the list.
int64_t getOfBatch(const Value& list, int64_t batch);

// A cart is a map from the ids of "MintageGoods" to counts.
bool hasDiscount(const Value& cart);
// {`code`, `amount`} for each currency, after the discount.
Value getCartCosts(const Value& cart);

}  // namespace MintageRules
