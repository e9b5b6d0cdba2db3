#pragma once

#include <optional>

#include "foundation/Value.h"

class HeroPrototype;
class Strength;

enum class HeroRefineCategory { kDefault = 1, kAdvance = 2 };
enum class HeroRefineTimes { kOne = 1, kTen = 2 };

// Refining moves a few attributes of a hero by chance, between nothing and a limit that grows with his quality. His
// `refine` holds what is saved, his `tempRefine` the changes of the last roll until they are saved or given up.
namespace RefineRules {

// A list of {`id`, `amount`}, after the player's effects.
Value getCost(const Strength& strength, HeroRefineCategory category, HeroRefineTimes times);

int getMinQuality();
int getMaxQuality();
// The last quality at which the limits grew, and the next.
std::optional<int> getStep(int quality);
int getNextStep(int quality);

// Of a record of "HeroRefine"; 0 while refining is closed.
int64_t getLimit(const Value& record, int quality);
// Attribute kind to limit, in the order of his record. Nothing while refining is closed.
Value getLimits(const HeroPrototype& prototype, int quality);
bool isFull(const HeroPrototype& prototype, const Value& hero);

}  // namespace RefineRules
