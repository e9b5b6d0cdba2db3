#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_FRIEND_GETFRIENDSLIST_SUCC);
DEFINE_EVENT(EVT_FRIEND_GETAPPLYLIST_SUCC);
DEFINE_EVENT(EVT_FRIEND_SENDPOWER_SUCC);      // the player has given gifts
DEFINE_EVENT(EVT_FRIEND_GERPOWER_SUCC);       // the player has taken gifts
DEFINE_EVENT(EVT_FRIEND_ADD_SUCC);            // the player has applied to somebody
DEFINE_EVENT(EVT_FRIEND_AGREEORREFUSE_SUCC);  // the player has answered applications
DEFINE_EVENT(EVT_FRIEND_DELECT_SUCC);
DEFINE_EVENT(EVT_ADDTO_BLACKLIST_SUCC);
DEFINE_EVENT(EVT_FRIEND_SYSTEM_RESET_SUCC);  // a new day has begun for gifts
DEFINE_EVENT(EVT_FRIENDAPPLY_REFRESH);       // somebody has applied to the player
