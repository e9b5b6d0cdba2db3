#pragma once

#include "foundation/EventType.h"

// An item was used. The data are {`tip`: the key of a text to show as a toast, or nothing}.
DEFINE_EVENT(EVT_BAGUSEITEM_SUCC);
// Gold, diamonds or energy were bought.
DEFINE_EVENT(EVT_REFRESHBYGOLDORDIMOND_SUCC);
// The player has paid for diamonds and has received them.
DEFINE_EVENT(EVT_DIAMOND_RECHARGE_SUCC);
