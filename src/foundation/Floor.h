#pragma once

#include <cmath>

// The floor of the whole game: 114.99999999999999 counts as 115, since sums of fractions fall a hair short.
inline double tolerantFloor(double number) { return std::floor(number + 0.000001); }
