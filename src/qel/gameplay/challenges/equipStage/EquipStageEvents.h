#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_EQUIPSTAGE_TIMES_CHANGE);  // the number of tries has changed, by a purchase or a reset
