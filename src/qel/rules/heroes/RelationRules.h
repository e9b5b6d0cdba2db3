#pragma once

#include <string_view>

#include "foundation/Value.h"

// One that is ready to be unlocked can be developed, at level 0.
enum class RelationLockState { kLock = 0, kCanDevelop = 1, kCanNotDevelop = 2 };

namespace RelationType {
inline constexpr std::string_view kHero = "HERO", kEquip = "EQUIP", kGlobal = "GLOBAL";
}

namespace RelationCondType {
inline constexpr std::string_view kHeroAmount = "HEROAMOUNT", kHeroStar = "HEROSTAR", kEquipName = "EQUIPNAME",
                                  kEquipStar = "EQUIPSTAR", kEquipLevel = "EQUIPLEVEL", kEquipRarity = "EQUIPRARITY",
                                  kRelationAmount = "RELATIONAMOUNT", kRelationLevel = "RELATIONLEVEL";
}  // namespace RelationCondType

// A relation, a record of "HeroRelation", binds a hero to other heroes, to a piece that he wears, or to his other
// relations. Each level has its conditions and its skill.
namespace RelationRules {

struct Progress {
  int64_t reached = 0, required = 0;
};
// Over all conditions of that level; none counts beyond what it asks.
Progress getProgress(const Value& player, std::string_view heroId, const Value& relation, int level);
// Of a relation that stands at this level.
RelationLockState getLockState(const Value& player, std::string_view heroId, const Value& relation, int level);
// Its level counts in the hero's combat.
bool isOfWeapon(const Value& relation);

}  // namespace RelationRules
