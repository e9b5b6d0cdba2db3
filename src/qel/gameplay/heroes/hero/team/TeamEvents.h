#pragma once

#include "foundation/EventType.h"

// After a team was saved or filled, in this order.
DEFINE_EVENT(EVT_EMBATTLE_SUCC);  // {`teamType`}
DEFINE_EVENT(EVT_TEAMCHANGE_SUCC);
