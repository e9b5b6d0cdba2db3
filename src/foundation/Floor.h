#pragma once

#include <cmath>

// Rounds down, but takes 114.99999999999999 for 115, since sums of fractions fall a hair short. The whole game rounds
// down with it.
inline double tolerantFloor(double number) { return std::floor(number + 0.000001); }
