#pragma once

#include "foundation/EventType.h"

// The player's data changed, and every System has the change: the diff. Screens show them anew.
DEFINE_EVENT(EVT_PLAYER_SYNCHRONIZED);
// Follow it, without data.
DEFINE_EVENT(EVT_EVEVTPOINTS_REFRESH);
DEFINE_EVENT(EVT_RESOURCEDOUBLE_REFRESH);
