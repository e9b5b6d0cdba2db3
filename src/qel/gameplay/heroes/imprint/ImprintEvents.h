#pragma once

#include "foundation/EventType.h"

// A piece was inlaid, taken out or changed: {`slotIndex`}.
DEFINE_EVENT(EVT_SCHOOL_IMPRINT_ADD_SUCC);
DEFINE_EVENT(EVT_SCHOOL_CHORD__SUCC);
DEFINE_EVENT(EVT_SCHOOL_AWAKE__SUCC);
// The level-up popup was closed: {`oldData`, `newData`}, the values that it showed, by attribute.
DEFINE_EVENT(EVT_SCHOOL_IMPRINT_STRENG_SUCC);
