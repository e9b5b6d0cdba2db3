#pragma once

#include <string>

#include "foundation/Value.h"

class Clip;
class Node;

// What the adventure's screens show alike.
namespace AdventureLook {

// A box of that quality, 2 to 5, held still; any other looks like the plainest.
Ref<Clip> createBox(int quality);
// The pictures "star1" and on of a row: so many there are, so many are won.
void showStars(Node& row, int won, int total);
// Item id to an amount an hour, as lines one below the other, or side by side `step` apart.
void fillOutput(Node& place, const Value& output, std::string_view textKey, float step = 0);
// "1.5", "350"
std::string formatRate(double perHour);

}  // namespace AdventureLook
