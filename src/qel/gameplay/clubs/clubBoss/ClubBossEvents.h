#pragma once

#include "foundation/EventType.h"

// The model has taken the server's state: {}, or {`typeStr` "hp"} when only the boss's health has changed.
DEFINE_EVENT(EVT_CLUBBOSS_GETDATA_SUCC);
// The server has refused the team.
DEFINE_EVENT(EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC);
