#pragma once

#include "foundation/Value.h"

class Injectable;

// From the login to the main scene: loads the features, hands the player's data out, starts what runs in
// the background, and loads the pictures of the first screens. `data` is the answer with the player's data.
void launchLoading(Injectable& screen, const Value& data);
