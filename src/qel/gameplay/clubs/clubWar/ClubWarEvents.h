#pragma once

#include "foundation/EventType.h"

// Dispatched when an answer or a push has updated the war's data.
DEFINE_EVENT(EVT_CLUBWAR_CHANGED);
// Dispatched when the seats of a fort may have changed, or after a fight there: {`fortId`, `isFight`}. `fortId` is ""
// if a player has gone back to the base.
DEFINE_EVENT(EVT_CLUBWAR_FORT_CHANGED);
