#pragma once

#include <span>
#include <string>

#include "qel/rules/effects/AttrSum.h"

enum class HeritageHallState { kLock, kCanUnLock, kUnLock };
enum class HeritageSkillState { kLock, kCanUnLock, kUnLock, kMaxLevel };

// A hall of the heritage has slots, each for one hero. A slot holds one of the hero's forms ("HeritageHeroLib"), which
// helps all heroes and adds to the hall's value; the higher the hero is raised, the higher are the slot's bonuses. The
// hall's value opens and raises the hall's skill. `hall` and `slot` are the player's records of them, in `heritage`.
namespace HeritageRules {

// Returns the share that a record of "HeritageBonus" adds at that level.
double getBonusRate(const Value& bonus, int level);
int getBonusMaxLevel(const Value& bonus);
// Returns the level of a bonus that the hero has earned. `hero` is the record in "develop.heroes".
int findBonusLevel(const Value& bonus, const Value& hero);
// Returns the share that all bonuses of a slot add together.
double getSubRate(std::string_view slotId, const Value& slot);

int64_t getHallValue(std::string_view hallId, const Value& hall);
// Returns the value of a hall with the best forms and all bonuses.
int64_t getMostValue(std::string_view hallId);
AttrSum getHallAttributes(std::string_view hallId, const Value& hall);

// Returns the hall's record of "HeritageSkill".
const Value& getSkillConfig(std::string_view hallId);
inline int getSkillMaxLevel(const Value& skill) { return static_cast<int>(skill["Demand"].size()); }
// Returns the hall's value that is needed to raise the skill from that level. At the top it is that of the last step.
int64_t getDemand(const Value& skill, int level);
HeritageSkillState getSkillState(const Value& skill, int level, int64_t hallValue);
int64_t getSkillCombat(const Value& skill, int level);
// Returns the combat that all halls' skills give. It counts for the player, not for single heroes.
int64_t getCombat(const Value& heritage);

// A skill that only the fighters of one team have, because enough of them carry a hall's flags.
struct TeamSkill {
  std::string_view skillId;
  int level;
};
std::vector<TeamSkill> listTeamSkills(const Value& heritage, std::span<const std::string> heroIds);

}  // namespace HeritageRules
