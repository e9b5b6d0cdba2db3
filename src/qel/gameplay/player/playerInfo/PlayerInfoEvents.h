#pragma once

#include "foundation/EventType.h"

// The player has tapped the blacklist's button on somebody's card. The data are {`rid`, `nickname`}. `FriendSystem`
// adds the other player to the blacklist, or removes them.
DEFINE_EVENT(EVT_PLAYERINFO_BLACKLIST);
