#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_SETNEWPOSTER_SUCC);
