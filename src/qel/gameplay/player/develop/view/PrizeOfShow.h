#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"

class ViewPart;

// For an animation that shows the player's rewards at its end. Call the returned function when it shows them. If the
// player leaves the screen before that, the rewards are shown in the main scene instead.
Callback<void()> nameOnLeaving(ViewPart& screen, const Value& rewards);
