#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// `DrawCardType` of the table "DrawCard".
namespace RecruitPoolType {
inline constexpr std::string_view kGold = "GOLD", kDiamond = "DIAMOND", kEquip = "EQUIP", kTime = "TIME",
                                  kSignet = "SIGNET";
}

// The standard pools. The numbers in two of the ids mislead: `kHeroGold` draws five, `kHeroDiamondMulti` ten.
namespace RecruitPoolId {
inline constexpr std::string_view kHeroGoldOne = "DrawCard_Gold_1", kHeroGold = "DrawCard_Gold_10",
                                  kHeroDiamondOnce = "DrawCard_Diamond_1", kHeroDiamondMulti = "DrawCard_Diamond_5",
                                  kHeroDiamondFifty = "DrawCard_Diamond_50", kEquipOnce = "DrawCard_Equip_1",
                                  kEquipMulti = "DrawCard_Equip_10", kEquipFifty = "DrawCard_Equip_50",
                                  kSignetOnce = "DrawCard_Signet_1", kSignetMulti = "DrawCard_Signet_10",
                                  kTULDiamondOnce = "TLU_North_Draw_0320_1",
                                  kTULDiamondMulti = "TLU_North_Draw_0320_10";
inline constexpr std::string_view kAll[] = {kHeroGoldOne,      kHeroGold,    kHeroDiamondOnce, kHeroDiamondMulti,
                                            kHeroDiamondFifty, kEquipOnce,   kEquipMulti,      kEquipFifty,
                                            kSignetOnce,       kSignetMulti, kTULDiamondOnce,  kTULDiamondMulti};
}  // namespace RecruitPoolId

// Pools that rest between their free draws, and the constant that holds the seconds.
inline constexpr std::pair<std::string_view, std::string_view> RecruitFreeDrawCD[] = {
    {RecruitPoolId::kHeroGoldOne, "DrawCard_Gold_5_CD"}};

// All of a player that bears on the price of one pool.
struct DrawStanding {
  int64_t freeTimes = 0, dailyFreeTimes = 0, saleTimes = 0, lastFreeMs = 0;
  int64_t coupons = 0;
  bool usesCoupons = true;
};

struct DrawPriceOptions {
  // Without it no cool-down counts.
  std::optional<int64_t> curTimeMs;
  // Only the day's free draw is free.
  bool skipFree = false;
  // In place of the pool's own.
  std::optional<int64_t> cdSeconds;
  bool ignoreDailyFree = false;
};

struct DrawPrice {
  std::string costId;
  double count = 0;
  bool isDailyFree = false;

  bool isFree() const { return count <= 0; }
  // What is taken of the item.
  int64_t getAmount() const;
  // A list of one {code, amount}.
  Value toCosts() const;
};

// What game and server must agree on in recruiting. A `card` is a record of "DrawCard", a `row` one of
// "DrawCardContent".
namespace DrawRules {

// A hero from this rarity on is what players hope for: he can be wished for, and has his entrance.
inline constexpr int kTopRarity = 13;
// Features of "UnlockSystem".
inline constexpr const char *kHeroes = "Draw_Hero", *kEquipment = "Draw_Equip", *kSignets = "SchoolLab_System",
                            *kFifty = "Unlock_DrawCard_TLU_50";

// The first that is possible: free, coupons, the sale price, the full price.
DrawPrice getPrice(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options = {});
// The same as a list of {code, amount}; with some but too few coupons all of those, and the rest in the currency.
Value getToppedUpCosts(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options = {});
// Between the free draws of the pool; 0 for most.
int64_t getFreeDrawCdSeconds(std::string_view poolId);

// The heroine whose star skill grants free draws of that pool; empty for other pools.
std::string getFreeDrawHeroId(std::string_view poolId);
// How often her skill grants one at that level; 0 for never.
int64_t getHeroineCdSeconds(std::string_view skillId, int level);

// The rows of a card's `Content`.
const std::vector<Value>& getContent(std::string_view contentId);
// All that a row may give, as a list of {type, code, amount}.
const Value& listPrizes(const Value& row);
// Those whom a player may wish for, the rarest first.
std::vector<std::string> listPosterHeroes();

}  // namespace DrawRules
