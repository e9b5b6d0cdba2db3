#pragma once

#include <string_view>

// The tabs of the hero screen, "StrengthenView". `kSoul` shows the equipment, `kVelar` a heroine's star skill.
enum class StrengthenViewType { kShow = 1, kLevel, kEvolution, kSkill, kStar, kSoul, kVelar, kRefine, kPotential };
enum class HeroStarViewType { kStar = 1, kBreak = 2 };

namespace kHeroSchoolId {
inline constexpr std::string_view beiqing = "School_3", dongfang = "School_4", nanhai = "School_5", xijing = "School_6";
}

// Names the screen that asks for a red point: the field `evn` of the extra data.
namespace HeroRedPointEvn {
inline constexpr std::string_view kHome = "home";
}
