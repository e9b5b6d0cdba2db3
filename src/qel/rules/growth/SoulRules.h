#pragma once

#include <vector>

#include "qel/rules/heroes/HeroGrowth.h"

// Some stars bring a soul, whose skill fights along once it is unlocked. A hero's `souls` hold {`level`, `exp`} by id;
// `exp` are the crystals that it has taken towards its next level.
namespace SoulRules {

struct Soul {
  std::string id;
  int star = 0;
};
// The lowest star first.
std::vector<Soul> listSouls(const HeroPrototype& prototype);
int getMaxLevel();
std::string_view getCrystalId();
int64_t getCrystalsOfLevel(int level);
// What the soul {`level`, `exp`} lacks for that level.
int64_t getCrystalsTo(const Value& soul, int level);

Raise planUnlock(const Strength& strength, std::string_view heroId, std::string_view soulId);
enum class Payment { kCrystals, kDiamonds };
Raise planRaise(const Strength& strength, std::string_view heroId, std::string_view soulId, int toLevel,
                Payment payment);

}  // namespace SoulRules
