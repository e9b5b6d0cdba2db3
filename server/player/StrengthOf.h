#pragma once

#include <memory>

#include "qel/rules/strength/Strength.h"
#include "server/core/Record.h"

// Returns the strength of a player as the record stands. The last result is kept until something that the strength
// depends on differs, since several features ask for it after one change. So don't read anything else from its
// `getData`: that may be out of date.
std::shared_ptr<const Strength> strengthOf(const Record& player);

// Returns the combat of the player's main team, or that of the best heroes if the main team is weaker.
int64_t getPresentCombat(const Record& player);
// Returns the combat for enemies that grow with the player: the highest that the player has shown in the last week. So
// it is of no use to take off equipment while the enemies are chosen.
int64_t getFullCombat(const Record& player);
// Call it when a player becomes weaker: `combat` is what the player has had until now.
void noteShownCombat(const Record& player, int64_t combat);
