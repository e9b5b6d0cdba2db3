#pragma once

#include "foundation/EventType.h"

// Counters have started over. The data are a map with the ids of the resets: {id: true}. Screens that show such a
// counter refresh or close.
DEFINE_EVENT(EVT_RESET_DONE);
// Which rewards are doubled may have changed.
DEFINE_EVENT(EVT_RESOURCEDOUBLE_REFRESH);
