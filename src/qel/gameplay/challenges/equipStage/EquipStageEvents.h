#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_EQUIPSTAGE_TIMES_CHANGE);  // after a purchase or a reset
