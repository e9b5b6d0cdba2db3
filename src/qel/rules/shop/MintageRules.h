#pragma once

#include "foundation/Value.h"

// What game and server agree on about the mintage shop.
namespace MintageRules {

inline constexpr int kMallIsClosed = 52210, kNoCartTime = 52211, kCartIsEmpty = 52212, kCartIsFull = 52213;

// The `doActivityType` of requests to the event with the mintage shop.
enum Action { kCat = 101, kBuyInMall, kBuyGoods, kChangeCart, kSettleCart };
enum class CartChange { kAddOne, kTakeOneOut, kTakeAllOut };
// The `Type` of a record of "MintageMall".
enum class MallPrice { kMoney = 1, kItem, kFree };

inline constexpr int64_t kNoLimit = -1;
// The most of any goods in one purchase without the cart, and the most in the cart of goods without a limit of their
// own.
inline constexpr int64_t kMostAtOnce = 99, kMostInCart = 999;

inline bool isSoldOut(int64_t bought, int64_t limit) { return limit != kNoLimit && bought >= limit; }

// Returns the entry of a list such as a goods' `BuyLimitTimes` for a batch of goods. Batches count from 0; after the
// list's end it begins again. Returns 0 if the list is empty.
int64_t getOfBatch(const Value& list, int64_t batch);

// True if the cart has enough different goods for a discount. `cart` maps ids of "MintageGoods" to counts.
bool hasDiscount(const Value& cart);
// Returns a list of {`code`, `amount`} with the sum for each currency, after the discount.
Value getCartCosts(const Value& cart);

}  // namespace MintageRules
