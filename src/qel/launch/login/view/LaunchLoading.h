#pragma once

#include "foundation/Value.h"

class Injectable;

// Leads from the login to the main scene: shows the loading screen while it loads the features, hands out the player's
// data, and loads the pictures of the first screens. `data` is the answer with the player's data.
void launchLoading(Injectable& screen, const Value& data);
