#pragma once

#include "foundation/Value.h"

class HeroPrototype;
class Strength;

enum class PotentialState { kNone = 0, kBreak = 1, kSucc = 2 };
enum class PotentialBreakType { kAttribute = 1, KBigSkillBreak = 2 };

// Potentials make a hero stronger. Each is opened by a star. Once its conditions are met, the player can start its
// break; fragments then raise it level by level, and at the top its skill counts. A hero's `potentials` hold {`status`,
// `level`, `energy`} by id. Positions count from 1.
namespace PotentialRules {

// Returns the hero's record in "HeroPotential" for a position, or `Value()` after the last.
const Value& getConfig(const HeroPrototype& prototype, int position);
int count(const HeroPrototype& prototype);
// Returns the first position that the star doesn't open, or the number of potentials + 1 if it opens all.
int getLockIndex(const HeroPrototype& prototype, int star);
// True if the potential is open and the one before it has been started. Its conditions aren't checked here.
bool isInTurn(const HeroPrototype& prototype, const Value& hero, int position);
// Returns the hero's value for a condition's name: "level", "quality", "star", "skillLevels" or "innerPage".
int64_t measure(const Value& hero, std::string_view name);
// Returns what the finished break of a potential adds to a factor of the hero's combat.
double getCombatFactor(int position);

// Returns the flag of those heroes whose fragments the potentials take: the flag of the hero's own sect, or that of all
// heroes if the sect is neutral.
std::string_view getDonorFlag(const HeroPrototype& prototype);
// Returns the energy that one fragment gives to the hero's potentials, or 0 if the item is of no use.
int64_t getPieceEnergy(const Strength& strength, const HeroPrototype& prototype, std::string_view itemId);

struct Charge {
  int level = 0;
  // The energy gathered within the level.
  int64_t energy = 0;
};
Charge feed(const Value& config, Charge before, int64_t gained);
int64_t getEnergyToTop(const Value& config, Charge charge);

}  // namespace PotentialRules
