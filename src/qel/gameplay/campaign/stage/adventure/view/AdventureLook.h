#pragma once

#include <string>

#include "foundation/Value.h"

class Clip;
class Node;

// What several screens of the adventure show in the same way.
namespace AdventureLook {

// Returns a box that stands still. Its quality is 2 to 5; any other looks like 2.
Ref<Clip> createBox(int quality);
// Shows `total` of the pictures "star1", "star2" and on in `row`, and the first `won` of them lit.
void showStars(Node& row, int won, int total);
// Fills `place` with a line for each item of `output`, which maps item ids to an amount an hour. The lines stand one
// below the other, or side by side if `step` is greater than 0.
void fillOutput(Node& place, const Value& output, std::string_view textKey, float step = 0);
// Returns the amount with two decimals at most, such as "1.5" or "350".
std::string formatRate(double perHour);

}  // namespace AdventureLook
