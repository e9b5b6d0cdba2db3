#pragma once

#include "foundation/EventType.h"

// The player wants to hear no more of somebody: {`rid`, `nickname`}. `FriendSystem` keeps the blacklist.
DEFINE_EVENT(EVT_PLAYERINFO_BLACKLIST);
