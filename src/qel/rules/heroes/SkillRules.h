#pragma once

#include <string_view>

#include "foundation/Value.h"

// A skill is locked in every state but the last.
enum class SkillLockState { kLock = 0, kCanUnLock = 1, kUnLock = 2 };

namespace SkillType {
inline constexpr std::string_view kNormal = "NORMAL", kSpecial = "PROUD", kSuper = "UNIQUE", kUltra = "ULTRA",
                                  kPassive = "PASSIVE", kHalo = "HALO", kEnter = "ENTER", kBreak = "BREAK",
                                  kBuff = "BUFF", kCrit = "CRIT", kEquip = "EQUIP", kSoul = "SOUL", kTalent = "TALENT";
}  // namespace SkillType

namespace SkillRules {

// The record of "Skill". What a hero's skill leaves empty there comes from its slot ("Hero_SlotDefaults"): its type,
// its move, and the attributes that its levels give. Nothing for an id that the table lacks.
const Value& getConfig(std::string_view skillId);

// The numbers that it fights with. "BattleSkill" lists the first levels; each further one adds "Skill_BattleGrowth" of
// the last listed damage or passive strength. A skill that lists one level stays as it is.
Value getBattleArgs(std::string_view skillId, int level);
// The same for its `BattleDesc`, with `damage`, `strength` and each number as "<name>Percent" in percent.
Value getBattleDescValues(std::string_view skillId, int level);
// The attributes that it gives: by whom it reaches, kind to number; or a list of {`attrType`, `attrNum`} for each.
Value getAttributes(std::string_view skillId, int level, bool asList = false);
int getMaxLevel();
// The gold from this level to the next. A level that the price list lacks costs the last price.
int64_t getCostByLevel(std::string_view slotId, int level, std::string_view heroId);

}  // namespace SkillRules
