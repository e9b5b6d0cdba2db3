#pragma once

#include <iterator>
#include <utility>

#include "foundation/Random.h"

// Draws by chance from lists, which must not be empty, and shuffles lists.
namespace Lots {

template <class List>
auto pick(const List& things, Random& random = Random::shared()) {
  return *std::next(std::begin(things), random.random(std::ssize(things)) - 1);
}

// Draws one of the things. `weightOf` returns a thing's weight, a whole number. At least one weight must be above 0.
template <class List, class WeightOf>
auto pickByWeight(const List& things, WeightOf weightOf, Random& random = Random::shared()) {
  int64_t total = 0;
  for (const auto& thing : things) total += weightOf(thing);
  auto drawn = std::begin(things);
  for (int64_t lot = random.random(total); (lot -= weightOf(*drawn)) > 0;) ++drawn;
  return *drawn;
}

template <class List>
void shuffle(List& things, Random& random = Random::shared()) {
  for (int64_t left = std::ssize(things); left > 1; --left)
    std::swap(things[left - 1], things[random.random(left) - 1]);
}

}  // namespace Lots
