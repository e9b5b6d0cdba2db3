#pragma once

#include "foundation/Value.h"

// Which heroes there are for a player: a server lists some only from a certain age on.
namespace ListedHeroes {

bool isShownAtAge(const Value& hero, int serverAgeDays);
int countShownAtAge(int serverAgeDays);

}  // namespace ListedHeroes
