#pragma once

#include <tuple>

#include "foundation/Value.h"

struct EquipGrowth;
struct SignetRecord;
class Strength;

// Decides what is used up when a button chooses for the player: first what the player misses least. What they can't get
// again is left out, or comes last and only after a question. New buttons of this kind ask here, too.
namespace LeastMissed {

// True if the piece may be chosen for the player. False for equipment with rolled magic, and for signet pieces that are
// rare or highly raised.
bool mayPick(const EquipGrowth& piece);
bool mayPick(const SignetRecord& piece);

// Returns a key to sort pieces by: the smallest is used up first.
std::tuple<bool, int, int> getWorth(const EquipGrowth& piece);
std::tuple<bool, int, int64_t> getWorth(const SignetRecord& piece);

// A hero's fragments: those that the hero's own stars will never need, and those that they may still need.
struct SpareFragments {
  int64_t unneeded = 0, needed = 0;
};
// Divides `held` fragments of a hero into unneeded and needed ones. Returns 0 for both if the player doesn't own the
// hero.
SpareFragments splitFragments(const Strength& strength, std::string_view heroId, int64_t held);

}  // namespace LeastMissed
