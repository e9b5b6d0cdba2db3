#pragma once

#include <span>
#include <string_view>

#include "foundation/Value.h"

class Random;

namespace EquipAttachMagic {
// The grade of the best badges.
inline constexpr int kMaxRollQuality = 4;
}  // namespace EquipAttachMagic

// A piece may carry a badge, an item of the page "MAGICBADGE", and the effects of "EnchantAttr" that were rolled with
// it. Badges of one suit on the same hero give him the suit's bonuses, whatever their grades.
namespace MagicRules {

inline constexpr int kLowSuitCount = 2, kHighSuitCount = 4;
// `ShowType` of "EnchantAttr": a fraction that is shown in percent; first hand, kept in thousandths.
inline constexpr int kShownInPercent = 2, kBasePower = 3;

// Its record of "Item"; nothing for what is no badge.
const Value& findBadge(std::string_view itemId);
// How many of the worn badges belong to that one's suit.
int countSuit(std::span<const std::string_view> wornBadgeIds, std::string_view badgeId);

// A list of {`simpleAttrEffect` or `simpleSpecialEffect`: {`id`, `value`}}, no two for the same attribute.
Value roll(const Value& badge, Random& random);

}  // namespace MagicRules
