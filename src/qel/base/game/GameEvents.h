#pragma once

#include "foundation/EventType.h"

// The life of the game, on the shared dispatcher. None carries data unless said.
DEFINE_EVENT(EVT_CONTEXT_STARTUP);
DEFINE_EVENT(EVT_CONTEXT_SHUTDOWN);  // injector and modules are still whole
DEFINE_EVENT(EVT_RESIGN_ACTIVE);
DEFINE_EVENT(EVT_BECOME_ACTIVE);
DEFINE_EVENT(EVT_ENTER_BACKGROUND);
DEFINE_EVENT(EVT_ENTER_FOREGROUND);
DEFINE_EVENT(EVT_WILL_TERMINATE);
DEFINE_EVENT(EVT_BATTERY_CHANGE);           // {`level`}
DEFINE_EVENT(EVT_NET_REACHABILITY_CHANGE);  // {`state`}

// {`keyCode`}
inline constexpr EventType EVT_KEY_BOARD_PRESSED{"EVT_KEY_BOARD_RESPOND"};
DEFINE_EVENT(EVT_KEY_BOARD_RELEASED);
