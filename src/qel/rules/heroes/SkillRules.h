#pragma once

#include <string_view>

#include "foundation/Value.h"

// The state of a hero's skill. In all states but `kUnLock` it is locked.
enum class SkillLockState { kLock = 0, kCanUnLock = 1, kUnLock = 2 };

namespace SkillType {
inline constexpr std::string_view kNormal = "NORMAL", kSpecial = "PROUD", kSuper = "UNIQUE", kUltra = "ULTRA",
                                  kPassive = "PASSIVE", kHalo = "HALO", kEnter = "ENTER", kBreak = "BREAK",
                                  kBuff = "BUFF", kCrit = "CRIT", kEquip = "EQUIP", kSoul = "SOUL", kTalent = "TALENT";
}  // namespace SkillType

namespace SkillRules {

// Returns the record of "Skill", or `Value()` if there is none. Columns that a hero's skill leaves empty are filled
// with those of its slot ("Hero_SlotDefaults"): its type, its move, and the attributes that its levels give.
const Value& getConfig(std::string_view skillId);

// Returns the numbers with which a skill fights at that level. "BattleSkill" lists the first levels. Each further one
// adds "Skill_BattleGrowth" of the last listed damage or passive strength. A skill with one listed level doesn't grow.
Value getBattleArgs(std::string_view skillId, int level);
// Returns the numbers of `getBattleArgs` for the text `BattleDesc`: each as it is and in percent ("<name>Percent"), and
// also `damage` and `strength` in percent.
Value getBattleDescValues(std::string_view skillId, int level);
// Returns the attributes that a skill gives, by their `target`: each a map of kind to number, or with `asList` a list
// of {`attrType`, `attrNum`}.
Value getAttributes(std::string_view skillId, int level, bool asList = false);
int getMaxLevel();
// Returns the gold from this level to the next. A level that the price list lacks costs the last listed price.
int64_t getCostByLevel(std::string_view slotId, int level, std::string_view heroId);

}  // namespace SkillRules
