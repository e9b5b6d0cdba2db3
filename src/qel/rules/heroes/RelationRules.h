#pragma once

#include <string_view>

#include "foundation/Value.h"

// The state of a relation. `kCanDevelop`: it can rise a level now. `kCanNotDevelop`: it has a level, but can't rise
// now. `kLock`: it has no level yet, and can't get one now.
enum class RelationLockState { kLock = 0, kCanDevelop = 1, kCanNotDevelop = 2 };

namespace RelationType {
inline constexpr std::string_view kHero = "HERO", kEquip = "EQUIP", kGlobal = "GLOBAL";
}

namespace RelationCondType {
inline constexpr std::string_view kHeroAmount = "HEROAMOUNT", kHeroStar = "HEROSTAR", kEquipName = "EQUIPNAME",
                                  kEquipStar = "EQUIPSTAR", kEquipLevel = "EQUIPLEVEL", kEquipRarity = "EQUIPRARITY",
                                  kRelationAmount = "RELATIONAMOUNT", kRelationLevel = "RELATIONLEVEL";
}  // namespace RelationCondType

// A relation, a record of "HeroRelation", binds a hero to other heroes, to a piece of equipment that the hero wears, or
// to the hero's other relations. Each of its levels has conditions and a skill.
namespace RelationRules {

struct Progress {
  int64_t reached = 0, required = 0;
};
// Returns how far the hero has come with the conditions of that level, summed over all of them. What goes beyond a
// condition doesn't count.
Progress getProgress(const Value& player, std::string_view heroId, const Value& relation, int level);
// Returns the state of a relation that has this level.
RelationLockState getLockState(const Value& player, std::string_view heroId, const Value& relation, int level);
// True for the relation to the hero's weapon, whose level counts in the hero's combat.
bool isOfWeapon(const Value& relation);

}  // namespace RelationRules
