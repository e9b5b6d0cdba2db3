#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// Values of the column `DrawCardType` of "DrawCard".
namespace RecruitPoolType {
inline constexpr std::string_view kGold = "GOLD", kDiamond = "DIAMOND", kEquip = "EQUIP", kTime = "TIME",
                                  kSignet = "SIGNET";
}

// The standard pools. The numbers in two of the ids mislead: `kHeroGold` draws five, `kHeroDiamondMulti` ten. The two
// `kTUL` pools have no record in "DrawCard" at present.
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

// The pools with a pause between free draws, and the constant in "ConfigValue" that holds its seconds.
inline constexpr std::pair<std::string_view, std::string_view> RecruitFreeDrawCD[] = {
    {RecruitPoolId::kHeroGoldOne, "DrawCard_Gold_5_CD"}};

// All that a player has which affects the price of a pool.
struct DrawStanding {
  int64_t freeTimes = 0, dailyFreeTimes = 0, saleTimes = 0, lastFreeMs = 0;
  int64_t coupons = 0;
  bool usesCoupons = true;
};

struct DrawPriceOptions {
  // The present time. Without it free draws have no cool-down.
  std::optional<int64_t> curTimeMs;
  // If true, only the draw that is free each day is free, not the further free draws that a player has (`freeTimes`).
  bool skipFree = false;
  // The cool-down of `kHeroGoldOne`, in place of its own. No other pool has one here.
  std::optional<int64_t> cdSeconds;
  bool ignoreDailyFree = false;
};

struct DrawPrice {
  std::string costId;
  double count = 0;
  bool isDailyFree = false;

  bool isFree() const { return count <= 0; }
  // Returns how much of the item is taken: `count`, rounded up.
  int64_t getAmount() const;
  // Returns the price as a list of one {code, amount}.
  Value toCosts() const;
};

// What game and server must agree on in recruiting. A `card` is a record of "DrawCard", a `row` one of
// "DrawCardContent".
namespace DrawRules {

// The lowest rarity of the heroes whom players can wish for. When such a hero is drawn, the screen celebrates it.
inline constexpr int kTopRarity = 13;
// Ids of records in "UnlockSystem".
inline constexpr const char *kHeroes = "Draw_Hero", *kEquipment = "Draw_Equip", *kSignets = "SchoolLab_System",
                            *kFifty = "Unlock_DrawCard_TLU_50";

// Returns the first price that the player can have: free, coupons, the sale price or the full price.
DrawPrice getPrice(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options = {});
// Like `getPrice`, but returns a list of {code, amount}. If the player has too few coupons, it takes all of them and
// the rest in the currency.
Value getToppedUpCosts(const Value& card, const DrawStanding& standing, const DrawPriceOptions& options = {});
// Returns the seconds between free draws of the pool; 0 for most pools.
int64_t getFreeDrawCdSeconds(std::string_view poolId);

// Returns the heroine whose star skill grants free draws of the pool, or "" if there is none.
std::string getFreeDrawHeroId(std::string_view poolId);
// Returns the seconds between the free draws that a heroine's skill grants at that level, or 0 if it grants none.
int64_t getHeroineCdSeconds(std::string_view skillId, int level);

// Returns the rows of "DrawCardContent" that a card's `Content` names.
const std::vector<Value>& getContent(std::string_view contentId);
// Returns all that a row may give, as a list of {type, code, amount}.
const Value& listPrizes(const Value& row);
// Returns the heroes whom a player can wish for, the rarest first.
std::vector<std::string> listPosterHeroes();

}  // namespace DrawRules
