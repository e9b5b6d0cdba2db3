#pragma once

#include "foundation/EventType.h"

// Dispatched in this order after a team was saved or filled.
DEFINE_EVENT(EVT_EMBATTLE_SUCC);  // {`teamType`}
DEFINE_EVENT(EVT_TEAMCHANGE_SUCC);
