#pragma once

#include <optional>

#include "foundation/Value.h"

class HeroPrototype;
class Strength;

enum class HeroRefineCategory { kDefault = 1, kAdvance = 2 };
enum class HeroRefineTimes { kOne = 1, kTen = 2 };

// Refining changes a few attributes of a hero at random, between 0 and a limit that grows with the hero's quality. The
// hero's `refine` holds the saved values, and `tempRefine` the changes of the last roll until the player saves them or
// gives them up.
namespace RefineRules {

// Returns the costs as a list of {`id`, `amount`}, as the player's `ConsumeEffectCache` changes them.
Value getCost(const Strength& strength, HeroRefineCategory category, HeroRefineTimes times);

int getMinQuality();
int getMaxQuality();
// Returns the quality at which the limits last grew, or std::nullopt before the first time.
std::optional<int> getStep(int quality);
// Returns the quality at which the limits grow next, or the last one if they don't grow any more.
int getNextStep(int quality);

// Returns the limit of a record of "HeroRefine", or 0 if the quality is too low for refining.
int64_t getLimit(const Value& record, int quality);
// Returns the limit of each attribute kind, in the order of the hero's `RefineId`, or `Value()` if the quality is too
// low for refining.
Value getLimits(const HeroPrototype& prototype, int quality);
// True if all of the hero's refined attributes are at their limits. Also true if the quality is too low for refining.
bool isFull(const HeroPrototype& prototype, const Value& hero);

}  // namespace RefineRules
