#pragma once

#include "foundation/EventType.h"

// Dispatched when a signet piece was put into a slot of a school's book, taken out or replaced, with {`slotIndex`}.
DEFINE_EVENT(EVT_SCHOOL_IMPRINT_ADD_SUCC);
// Dispatched when a school's chord, the bonus for six good pieces in its book, has risen.
DEFINE_EVENT(EVT_SCHOOL_CHORD__SUCC);
// Dispatched when a school was awakened.
DEFINE_EVENT(EVT_SCHOOL_AWAKE__SUCC);
// Dispatched when the popup about a piece's new level was closed, with {`oldData`, `newData`}: the values that it has
// shown, by attribute type.
DEFINE_EVENT(EVT_SCHOOL_IMPRINT_STRENG_SUCC);
