#pragma once

#include <tuple>

#include "foundation/Value.h"

struct EquipGrowth;
struct SignetRecord;
class Strength;

// What picks for the player picks what he misses least, and leaves to him what he can't have again. Every button that
// chooses what is used up asks here.
namespace LeastMissed {

// Whether it may be picked for him at all: no rolled magic, nothing rare or highly raised.
bool mayPick(const EquipGrowth& piece);
bool mayPick(const SignetRecord& piece);

// The smaller goes first.
std::tuple<bool, int, int> getWorth(const EquipGrowth& piece);
std::tuple<bool, int, int64_t> getWorth(const SignetRecord& piece);

// Of a hero's fragments, first those that his own stars will never take. Whoever hasn't joined yet can spare none.
struct SpareFragments {
  int64_t unneeded = 0, needed = 0;
};
SpareFragments splitFragments(const Strength& strength, std::string_view heroId, int64_t held);

}  // namespace LeastMissed
