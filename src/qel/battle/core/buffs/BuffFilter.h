#pragma once

#include <type_traits>

#include "qel/battle/core/basics/Name.h"

class BuffObject;

// Selects buffs: those with a tag, those with all or any of several tags, or those that pass a test. An empty filter
// selects all buffs.
//
//   env.dispelBuff(unit, "DEBUFF");
//   env.dispelBuff(unit, buffMarkedAll("DOT", "BURNING"));
//   env.dispelBuff(unit, [](const BuffObject& buff) { return !buff.isMatched("UNDISPEL"); });
struct BuffFilter {
  constexpr BuffFilter() = default;
  constexpr BuffFilter(Name name) : tags{name} {}
  template <size_t N>
  consteval BuffFilter(const char (&literal)[N]) : tags{Name(literal)} {}
  template <class F>
  requires std::is_convertible_v<F, bool (*)(const BuffObject&)>
  constexpr BuffFilter(F passes) : test(passes) {}

  bool matches(const BuffObject& buff) const;
  constexpr bool isEmpty() const { return tags[0].empty() && !test; }
  friend constexpr bool operator==(const BuffFilter&, const BuffFilter&) = default;

  Name tags[4];  // an empty name ends the list
  bool needsAll = true;
  bool (*test)(const BuffObject&) = nullptr;
};

constexpr BuffFilter buffMarkedAll(Name first, Name second, Name third = {}, Name fourth = {}) {
  BuffFilter filter(first);
  filter.tags[1] = second;
  filter.tags[2] = third;
  filter.tags[3] = fourth;
  return filter;
}

constexpr BuffFilter buffMarkedAny(Name first, Name second, Name third = {}, Name fourth = {}) {
  BuffFilter filter = buffMarkedAll(first, second, third, fourth);
  filter.needsAll = false;
  return filter;
}
