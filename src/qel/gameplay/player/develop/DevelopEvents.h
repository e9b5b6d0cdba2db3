#pragma once

#include "qel/assets/PlayerFacts.h"  // EVT_PLAYER_SYNCHRONIZED, with the diff

// Follow it, without data.
DEFINE_EVENT(EVT_EVEVTPOINTS_REFRESH);
DEFINE_EVENT(EVT_RESOURCEDOUBLE_REFRESH);
