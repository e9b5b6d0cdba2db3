#pragma once

#include "qel/assets/PlayerFacts.h"  // EVT_PLAYER_SYNCHRONIZED, with the diff
#include "qel/gameplay/player/reset/ResetEvents.h"

// Screens that show event points should refresh. Sent without data after each change of the player's data.
DEFINE_EVENT(EVT_EVEVTPOINTS_REFRESH);
