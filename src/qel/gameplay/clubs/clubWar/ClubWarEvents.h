#pragma once

#include "foundation/EventType.h"

// The model has taken an answer or a push.
DEFINE_EVENT(EVT_CLUBWAR_CHANGED);
// Somebody has sat down in a fort, left it or fought there: {`fortId`, `isFight`}.
DEFINE_EVENT(EVT_CLUBWAR_FORT_CHANGED);
