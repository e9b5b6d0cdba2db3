#pragma once

#include <vector>

#include "foundation/Value.h"

// A team as it is saved and sent. Positions and seats count from 1, and keep the order in which they were filled.
struct TeamRecord {
  // Reads {`waves`, `sub`}. `waves` may also be the map of a single wave.
  static TeamRecord fromValue(const Value& team);
  // Returns {`waves`, `sub`}.
  Value toValue() const;
  // Returns the team with the first wave's map as `waves`, as the ladder and the peak battle send it.
  Value toSingleWaveValue() const;
  static Value withoutSubstitutes(const Value& team) { return TeamRecord{fromValue(team).waves}.toValue(); }

  // Returns the wave with that index from 0, or `Value()` if there is none.
  Value getWave(size_t index) const { return index < waves.size() ? waves[index] : Value(); }

  // A map of position to hero id for each wave.
  std::vector<Value> waves;
  // A map of seat to hero id for the substitutes, or `Value()` if the team doesn't mention them.
  Value seats = Value::map();
};
