#pragma once

#include "foundation/EventType.h"

// Dispatched when the club's boss data is up to date: with {}, or with {`typeStr`: "hp"} if only the boss's health has
// changed.
DEFINE_EVENT(EVT_CLUBBOSS_GETDATA_SUCC);
// Dispatched when the server has refused the team, so that the player can change it.
DEFINE_EVENT(EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC);
