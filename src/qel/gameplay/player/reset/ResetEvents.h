#pragma once

#include "foundation/EventType.h"

// Counters started over: the set of reset ids {id: true}. Screens that show one refresh or close.
DEFINE_EVENT(EVT_RESET_DONE);
// What a day's doubled rewards cover may have changed.
DEFINE_EVENT(EVT_RESOURCEDOUBLE_REFRESH);
