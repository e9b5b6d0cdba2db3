#pragma once

#include "foundation/EventType.h"

// Dispatched when an answer or a push has updated the war's data.
DEFINE_EVENT(EVT_CLUBWAR_CHANGED);
// Dispatched when a player has taken a seat in a fort or fought there: {`fortId`, `isFight`}. `fortId` is "" if a
// player has gone back to the base.
DEFINE_EVENT(EVT_CLUBWAR_FORT_CHANGED);
