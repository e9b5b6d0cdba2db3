#pragma once

#include <span>
#include <string_view>

#include "foundation/Value.h"

class Random;

namespace EquipAttachMagic {
// The grade of the best badges.
inline constexpr int kMaxRollQuality = 4;
}  // namespace EquipAttachMagic

// A piece may carry a badge, which is an item of the page "MAGICBADGE", and the effects of "EnchantAttr" that were
// rolled with the badge. If a hero wears several badges of one suit, they bring the suit's bonuses, whatever their
// grades.
namespace MagicRules {

inline constexpr int kLowSuitCount = 2, kHighSuitCount = 4;
// Values of `ShowType` in "EnchantAttr": a fraction that is shown in percent, and the first-hand value, which is kept
// in thousandths.
inline constexpr int kShownInPercent = 2, kBasePower = 3;

// Returns the badge's record of "Item", or `Value()` if the item isn't a badge.
const Value& findBadge(std::string_view itemId);
// Returns how many of the worn badges belong to the same suit as `badgeId`.
int countSuit(std::span<const std::string_view> wornBadgeIds, std::string_view badgeId);

// Rolls effects for a badge. Returns a list of {`simpleAttrEffect` or `simpleSpecialEffect`: {`id`, `value`}}, no two
// for the same attribute.
Value roll(const Value& badge, Random& random);

}  // namespace MagicRules
