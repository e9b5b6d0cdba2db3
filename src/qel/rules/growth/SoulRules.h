#pragma once

#include <vector>

#include "qel/rules/heroes/HeroGrowth.h"

// Some stars of a hero bring a soul. Once a soul is unlocked, its skill takes part in the hero's battles. A hero's
// `souls` hold {`level`, `exp`} by id; `exp` is the number of crystals that the soul has taken towards its next level.
namespace SoulRules {

struct Soul {
  std::string id;
  int star = 0;
};
// Returns the hero's souls, the one of the lowest star first.
std::vector<Soul> listSouls(const HeroPrototype& prototype);
int getMaxLevel();
std::string_view getCrystalId();
int64_t getCrystalsOfLevel(int level);
// Returns how many crystals a soul {`level`, `exp`} still needs to reach that level.
int64_t getCrystalsTo(const Value& soul, int level);

Raise planUnlock(const Strength& strength, std::string_view heroId, std::string_view soulId);
enum class Payment { kCrystals, kDiamonds };
Raise planRaise(const Strength& strength, std::string_view heroId, std::string_view soulId, int toLevel,
                Payment payment);

}  // namespace SoulRules
