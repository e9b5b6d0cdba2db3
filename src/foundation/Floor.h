#pragma once

#include <cmath>

// Rounds down, but takes 114.99999999999999 for 115, since sums of fractions fall a hair short. Use it wherever a rule
// of the game rounds a calculated amount down.
inline double tolerantFloor(double number) { return std::floor(number + 0.000001); }
