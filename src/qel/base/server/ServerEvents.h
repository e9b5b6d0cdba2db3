#pragma once

#include "foundation/EventType.h"

// Changes of the player's data to apply: {`diff`, `del`}.
DEFINE_EVENT(EVT_SYNCHRONIZE_DIFF);
// The connection was lost and is back. Screens that show live data ask for them again.
DEFINE_EVENT(EVT_RECONNECTION_SUCC);
// The connection is gone for good; only a new login helps. {`text`}
DEFINE_EVENT(EVT_CONNECTION_BROKEN);
// The player now has to wait for an answer, or no longer has to: {`waiting`}.
DEFINE_EVENT(EVT_WAITING_CHANGED);
// A request failed and its caller doesn't say why itself: {`code`, `text`}, to be shown as a toast.
DEFINE_EVENT(EVT_REQUEST_FAILED);
