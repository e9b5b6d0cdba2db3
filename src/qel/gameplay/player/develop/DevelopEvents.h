#pragma once

#include "qel/assets/PlayerFacts.h"  // EVT_PLAYER_SYNCHRONIZED, with the diff
#include "qel/gameplay/player/reset/ResetEvents.h"

// Asks screens that show event points, which are things that happen on the maps, to refresh. Sent without data after
// each answer of the server.
DEFINE_EVENT(EVT_EVEVTPOINTS_REFRESH);
