#pragma once

#include "foundation/EventType.h"

// Events of the game's life, on the shared dispatcher. They carry no data, except for the fields named in the comments.
DEFINE_EVENT(EVT_CONTEXT_STARTUP);
DEFINE_EVENT(EVT_CONTEXT_SHUTDOWN);  // the injector and all modules can still be used
DEFINE_EVENT(EVT_RESIGN_ACTIVE);
DEFINE_EVENT(EVT_BECOME_ACTIVE);
DEFINE_EVENT(EVT_ENTER_BACKGROUND);
DEFINE_EVENT(EVT_ENTER_FOREGROUND);
DEFINE_EVENT(EVT_WILL_TERMINATE);
DEFINE_EVENT(EVT_BATTERY_CHANGE);           // {`level`}
DEFINE_EVENT(EVT_NET_REACHABILITY_CHANGE);  // {`state`}

// Keys of the keyboard: {`keyCode`}.
inline constexpr EventType EVT_KEY_BOARD_PRESSED{"EVT_KEY_BOARD_RESPOND"};
DEFINE_EVENT(EVT_KEY_BOARD_RELEASED);
