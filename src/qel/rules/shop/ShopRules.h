#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// The shops that code names, as ids of "Shop".
namespace ShopType {
inline constexpr std::string_view kGroceries = "Shop1", kArena = "Shop3", kClub = "Shop5", kTournament = "Shop7",
                                  kSkin = "Shop9", kSecret = "Shop14", kTimeLimit = "Shop99";
}

// The two ways to take back resources that a player has missed while away. Each gives the same share of them, the first
// for free, the second for diamonds.
enum class StageGetType { kFree = 1, kDiamond };
// Whether the player has used one of the ways of `StageGetType` for a resource.
enum class StageStatus { kUnreceived, kReceived };

// What game and server agree on about the shops.
namespace ShopRules {

inline constexpr int kStockIsOver = 52200, kSoldOut = 52201, kNothingToSell = 52202, kOfferIsOver = 52203;

// The `updateTime` of goods that don't restock at a time of their own.
inline constexpr int64_t kNoOwnTime = 1;

// True if the player can sell an item. `item` is its record of "Item".
inline bool isSellable(const Value& item) {
  return item["SubType"].text() == "GOLD_ITEM" && item["SellPrice"].asInt() != -1;
}

}  // namespace ShopRules
