#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/Value.h"

class HeroPrototype;
class Strength;

enum class StrengCostExpItemType { kNormal = 1, kSpecial = 2 };

// Why a hero can't be raised, the price aside. Each is also the server's result code, and the key of its text.
enum class RaiseProblem {
  kNone = 0,
  kNotOwned = 50601,
  kAtTop = 50602,
  kLevelTooLow = 50603,
  kStarTooLow = 50604,
  kSkillLocked = 50605,
  kConditionOpen = 50606,
  kDoneAlready = 50607,
  kPlayerLevelTooLow = 50608,
  kNoSuchThing = 50609,
};

// One step of a hero's growth. The button, its toast and the server all ask for the same one.
struct Raise {
  RaiseProblem problem = RaiseProblem::kNone;
  // A list of {`id`, `amount`}, after the player's effects. Also told while a problem is in the way.
  Value costs = Value::list();

  bool isAllowed() const { return problem == RaiseProblem::kNone; }
  int64_t getCost(std::string_view itemId) const;
};

// How heroes grow, and at what price.
namespace HeroGrowth {

// A hero's record in "develop.heroes" as he joins.
Value makeHero(const HeroPrototype& prototype);

// Levels.
struct Experience {
  int level = 1;
  // Within the level; and what waits because the level couldn't rise.
  int64_t exp = 0, expPool = 0;
};
// A level past the table needs what the first does.
int64_t getHeroExpByLvl(int level);
int64_t getNeedExp(const HeroPrototype& prototype, int level);
Experience feed(const HeroPrototype& prototype, Experience before, int64_t gained, int maxLevel);
// Normal items raise a hero to the player's level, special ones somewhat above.
int getMaxLevel(StrengCostExpItemType type, int playerLevel);
const Value& getExpItemIds(StrengCostExpItemType type);
int64_t getItemBaseExp(std::string_view itemId);
// After the player's effects.
int64_t getItemExp(const Strength& strength, std::string_view itemId);
// In diamonds; nothing for an item that isn't sold.
std::optional<int64_t> getExpItemPrice(const Strength& strength, std::string_view itemId, int64_t count);

// Nothing after the last, and for what is no quality.
std::optional<int> getNextQuality(int quality);
bool meetsStarConditions(const Value& player, const Value& conditions);
// The item that can be exchanged, one for one, for the hero's own fragments.
std::string getStarFragmentId(const HeroPrototype& prototype);
// Whether star and inner page allow a heroine's star skill to reach that level.
bool meetsVelarConditions(const HeroPrototype& prototype, const Value& hero, int level);
bool isInnerPageFull(const HeroPrototype& prototype, const Value& hero);

Raise planEvolution(const Strength& strength, std::string_view heroId);
Raise planStarUp(const Strength& strength, std::string_view heroId);
Raise planSkillUnlock(const Strength& strength, std::string_view heroId, std::string_view slotId);
// From its present level, or `ahead` levels further on.
Raise planSkillUp(const Strength& strength, std::string_view heroId, std::string_view slotId, int ahead = 0);
Raise planVelarUp(const Strength& strength, std::string_view heroId);
Raise planInnerPoint(const Strength& strength, std::string_view heroId, std::string_view pointId);
Raise planInnerPage(const Strength& strength, std::string_view heroId);

}  // namespace HeroGrowth
