#pragma once

#include "foundation/EventType.h"

// Changes of the player's data to apply: {`diff`, `del`}.
DEFINE_EVENT(EVT_SYNCHRONIZE_DIFF);
// The connection was lost and is back; whoever shows live data asks for it again.
DEFINE_EVENT(EVT_RECONNECTION_SUCC);
// The connection is gone for good; only a new login helps. {`text`}
DEFINE_EVENT(EVT_CONNECTION_BROKEN);
// The player has to wait for an answer, or no longer: {`waiting`}.
DEFINE_EVENT(EVT_WAITING_CHANGED);
// A request failed and its caller doesn't say why itself: {`code`, `text`}, to be shown as a toast.
DEFINE_EVENT(EVT_REQUEST_FAILED);
