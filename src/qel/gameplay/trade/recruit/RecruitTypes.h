#pragma once

#include <string_view>

#include "qel/rules/recruit/DrawRules.h"

// The kinds of draws. `RecruitHeroTipMediator` asks the player only about those that draw several times at once.
enum class RecruitTipType {
  kFreeGold = 1,
  kFiveGold,
  konceDiamondFree,
  konceDiamond,
  kTenDiamond,
  kEquipDrawRefill,
  kLimitedBuyDiamond,
  kTLUDiamondOne,
  kTLUDiamondTen,
};

// Types of pools for which the player can choose not to pay with coupons. So can they for signets and for rate-up
// events, which don't use these names.
namespace RecruitCouponType {
inline constexpr std::string_view kDiamond = RecruitPoolType::kDiamond, kEquip = RecruitPoolType::kEquip;
}

// The coupons of the draws that count towards boxes: normal draws, and those of a rate-up event.
namespace RecruitBoxType {
inline constexpr std::string_view normal = "IM_DiamondDraw", limit = "IM_TLU_DiamondDraw";
}

// `kHeroConvert` is a hero whom the player has already, and who came as fragments.
enum class RecruitRewardType { kHero = 1, kHeroConvert, kPiece, kItem };

// The values of the column `Type` of the table "Activity" for events of this feature.
namespace RecruitEventType {
inline constexpr std::string_view kHeroBox = "SOULBOX", kRateUp = "TIMELIMITUP", kPrize = "PRIZERECRUIT";
}

// What the game asks of the hero box, the rate-up and the prize recruit, as the `doActivityType` of a request.
enum class RecruitCommand { kDraw = 101, kOpenBox, kSwitchCoupons };
