#pragma once

#include <span>
#include <string>

#include "qel/rules/effects/AttrSum.h"

enum class HeritageHallState { kLock, kCanUnLock, kUnLock };
enum class HeritageSkillState { kLock, kCanUnLock, kUnLock, kMaxLevel };

// A hall has slots, each of one hero. A slot holds one of his forms ("HeritageHeroLib"), which helps all heroes and
// adds to the hall's value; the better the hero himself, the higher its bonuses. The value opens and raises the hall's
// skill. `hall` and `slot` are what the player's `heritage` says of them.
namespace HeritageRules {

// Of a record of "HeritageBonus".
double getBonusRate(const Value& bonus, int level);
int getBonusMaxLevel(const Value& bonus);
// `hero` is his record in "develop.heroes".
int findBonusLevel(const Value& bonus, const Value& hero);
double getSubRate(std::string_view slotId, const Value& slot);

int64_t getHallValue(std::string_view hallId, const Value& hall);
// With the best forms and all bonuses.
int64_t getMostValue(std::string_view hallId);
AttrSum getHallAttributes(std::string_view hallId, const Value& hall);

// The hall's record of "HeritageSkill".
const Value& getSkillConfig(std::string_view hallId);
inline int getSkillMaxLevel(const Value& skill) { return static_cast<int>(skill["Demand"].size()); }
// For the step from that level; at the top, that of the last one.
int64_t getDemand(const Value& skill, int level);
HeritageSkillState getSkillState(const Value& skill, int level, int64_t hallValue);
int64_t getSkillCombat(const Value& skill, int level);
// It counts for the player, and for none of his heroes.
int64_t getCombat(const Value& heritage);

// The skills that only the fighters of this team have, since enough of them carry a hall's flags.
struct TeamSkill {
  std::string_view skillId;
  int level;
};
std::vector<TeamSkill> listTeamSkills(const Value& heritage, std::span<const std::string> heroIds);

}  // namespace HeritageRules
