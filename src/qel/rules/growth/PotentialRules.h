#pragma once

#include "foundation/Value.h"

class HeroPrototype;
class Strength;

enum class PotentialState { kNone = 0, kBreak = 1, kSucc = 2 };
enum class PotentialBreakType { kAttribute = 1, KBigSkillBreak = 2 };

// A star opens a potential. Once its conditions are met its break can start; fragments then feed it level by level, and
// at the top its skill counts. A hero's `potentials` hold {`status`, `level`, `energy`} by id. Positions count from 1.
namespace PotentialRules {

// His record in "HeroPotential"; nothing beyond the last.
const Value& getConfig(const HeroPrototype& prototype, int position);
int count(const HeroPrototype& prototype);
// The first position that the star hasn't opened.
int getLockIndex(const HeroPrototype& prototype, int star);
// It is open, and the one before it has been started. Its conditions are another matter.
bool isInTurn(const HeroPrototype& prototype, const Value& hero, int position);
// What a condition may ask: "level", "quality", "star", "skillLevels", "innerPage".
int64_t measure(const Value& hero, std::string_view name);
// What a succeeded break adds to the factor of his combat.
double getCombatFactor(int position);

// The heroes with this flag give their fragments: those of his sect, or all when that is neutral.
std::string_view getDonorFlag(const HeroPrototype& prototype);
// What one fragment gives him; 0 for an item that is of no use.
int64_t getPieceEnergy(const Strength& strength, const HeroPrototype& prototype, std::string_view itemId);

struct Charge {
  int level = 0;
  // Within the level.
  int64_t energy = 0;
};
Charge feed(const Value& config, Charge before, int64_t gained);
int64_t getEnergyToTop(const Value& config, Charge charge);

}  // namespace PotentialRules
