#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_BAGUSEITEM_SUCC);  // {`tip`: a text key, may be missing}
// A purchase changed gold, diamonds or how much may still be bought.
DEFINE_EVENT(EVT_REFRESHBYGOLDORDIMOND_SUCC);
// Diamonds were bought and are there.
DEFINE_EVENT(EVT_DIAMOND_RECHARGE_SUCC);
