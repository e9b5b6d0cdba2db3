#pragma once

#include <string_view>

#include "foundation/Value.h"

// The state of a relation. A relation at level 0 whose conditions are met is in `kCanDevelop`, too.
enum class RelationLockState { kLock = 0, kCanDevelop = 1, kCanNotDevelop = 2 };

namespace RelationType {
inline constexpr std::string_view kHero = "HERO", kEquip = "EQUIP", kGlobal = "GLOBAL";
}

namespace RelationCondType {
inline constexpr std::string_view kHeroAmount = "HEROAMOUNT", kHeroStar = "HEROSTAR", kEquipName = "EQUIPNAME",
                                  kEquipStar = "EQUIPSTAR", kEquipLevel = "EQUIPLEVEL", kEquipRarity = "EQUIPRARITY",
                                  kRelationAmount = "RELATIONAMOUNT", kRelationLevel = "RELATIONLEVEL";
}  // namespace RelationCondType

// A relation, a record of "HeroRelation", binds a hero to other heroes, to a piece that the hero wears, or to the
// hero's other relations. Each of its levels has conditions and a skill.
namespace RelationRules {

struct Progress {
  int64_t reached = 0, required = 0;
};
// Returns the sum over all conditions of that level. Each counts no more than it asks for.
Progress getProgress(const Value& player, std::string_view heroId, const Value& relation, int level);
// Returns the state of a relation that has this level.
RelationLockState getLockState(const Value& player, std::string_view heroId, const Value& relation, int level);
// True for the relation to the hero's weapon, whose level counts in the hero's combat.
bool isOfWeapon(const Value& relation);

}  // namespace RelationRules
