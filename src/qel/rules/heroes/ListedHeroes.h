#pragma once

#include "foundation/Value.h"

// The heroes whom the game lists for a player. Some are listed only once the server has reached a certain age, and a
// hero without `ShowLimit` never.
namespace ListedHeroes {

bool isShownAtAge(const Value& hero, int serverAgeDays);
int countShownAtAge(int serverAgeDays);

}  // namespace ListedHeroes
