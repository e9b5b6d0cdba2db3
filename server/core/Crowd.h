#pragma once

#include <algorithm>
#include <vector>

// For a list that has grown too long: the place of the one to go, when this tells whose each is, the oldest first.
// Whoever has the most loses his oldest, so nobody pushes out what belongs to others.
template <class Owner>
size_t findOneTooMany(const std::vector<Owner>& owners) {
  const auto countHis = [&](const Owner& owner) { return std::ranges::count(owners, owner); };
  return static_cast<size_t>(std::ranges::max_element(owners, {}, countHis) - owners.begin());
}
