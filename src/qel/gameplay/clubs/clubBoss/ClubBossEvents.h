#pragma once

#include "foundation/EventType.h"

// Dispatched when the server has answered with new data of the club's boss: with {}, or with {`typeStr`: "hp"} if only
// the boss's health has changed. After a push and after rewards, `EVT_CLUB_PUSHREDPOINT_SUCC` is dispatched instead.
DEFINE_EVENT(EVT_CLUBBOSS_GETDATA_SUCC);
// Dispatched when the server has refused the team, so that the player can change it.
DEFINE_EVENT(EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC);
