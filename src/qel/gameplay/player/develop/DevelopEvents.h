#pragma once

#include "qel/assets/PlayerFacts.h"  // EVT_PLAYER_SYNCHRONIZED, with the diff
#include "qel/gameplay/player/reset/ResetEvents.h"

// Follows it, without data; as EVT_RESOURCEDOUBLE_REFRESH does.
DEFINE_EVENT(EVT_EVEVTPOINTS_REFRESH);
