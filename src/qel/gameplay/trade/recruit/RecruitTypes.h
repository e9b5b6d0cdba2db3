#pragma once

#include <string_view>

#include "qel/rules/recruit/DrawRules.h"

// Only the draws of several have a tip.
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

// Whose coupon switch is meant.
namespace RecruitCouponType {
inline constexpr std::string_view kDiamond = RecruitPoolType::kDiamond, kEquip = RecruitPoolType::kEquip;
}

// The coupon that goes with the boxes for draws.
namespace RecruitBoxType {
inline constexpr std::string_view normal = "IM_DiamondDraw", limit = "IM_TLU_DiamondDraw";
}

// `kHeroConvert`: a hero who is owned already, and came as fragments.
enum class RecruitRewardType { kHero = 1, kHeroConvert, kPiece, kItem };

// `Type` of the table "Activity".
namespace RecruitEventType {
inline constexpr std::string_view kHeroBox = "SOULBOX", kRateUp = "TIMELIMITUP", kPrize = "PRIZERECRUIT";
}

// Their sub-commands.
enum class RecruitCommand { kDraw = 101, kOpenBox, kSwitchCoupons };
