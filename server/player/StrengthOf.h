#pragma once

#include <memory>

#include "qel/rules/strength/Strength.h"
#include "server/core/Record.h"

// A player's strength as his record stands. One change makes several features ask for it, so the last one is kept
// until something that it is made of differs. Its `getData` may be older in all else.
std::shared_ptr<const Strength> strengthOf(const Record& player);

// What enemies go by that grow with a player: his main team, or his best heroes where he has left them out of it.
int64_t getFullCombat(const Record& player);
