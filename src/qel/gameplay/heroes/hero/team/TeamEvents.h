#pragma once

#include "foundation/EventType.h"

// Dispatched in this order after a team was saved or filled. The forge trials dispatch only the first, and without
// data.
DEFINE_EVENT(EVT_EMBATTLE_SUCC);  // {`teamType`}
DEFINE_EVENT(EVT_TEAMCHANGE_SUCC);
