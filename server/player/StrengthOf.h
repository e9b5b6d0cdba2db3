#pragma once

#include <memory>

#include "qel/rules/strength/Strength.h"
#include "server/core/Record.h"

// A player's strength as his record stands. One change makes several features ask for it, so the last one is kept
// until something that it is made of differs. Its `getData` may be older in all else.
std::shared_ptr<const Strength> strengthOf(const Record& player);

// That of his main team, or of his best heroes where he has left them out of it.
int64_t getPresentCombat(const Record& player);
// What enemies go by that grow with a player: the most that he has shown in the last week. So it is of no use to take
// off the gear while they are chosen.
int64_t getFullCombat(const Record& player);
// He has shown that much until now, and is weaker from here on.
void noteShownCombat(const Record& player, int64_t combat);
