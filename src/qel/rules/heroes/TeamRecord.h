#pragma once

#include <vector>

#include "foundation/Value.h"

// A team as it is saved and sent. Positions and seats count from 1, and keep the order in which they were taken.
struct TeamRecord {
  // A single map may stand in place of the list of waves.
  static TeamRecord fromValue(const Value& team);
  // {`waves`, `sub`}
  Value toValue() const;
  // With the first wave itself as `waves`, as the ladder and the peak battle send it.
  Value toSingleWaveValue() const;
  static Value withoutSubstitutes(const Value& team) { return TeamRecord{fromValue(team).waves}.toValue(); }

  // From 0; nothing when there is no such wave.
  Value getWave(size_t index) const { return index < waves.size() ? waves[index] : Value(); }

  // For each wave, position to hero id.
  std::vector<Value> waves;
  // Seat to hero id; nothing where the team has no word of them.
  Value seats = Value::map();
};
