#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_FRIENDPVP_DATAUODATA);  // the room has changed
DEFINE_EVENT(EVT_FRIENDPVP_KICKOUT);     // the player is out of it
// One of these two follows each start.
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE);
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE_FAIL);
DEFINE_EVENT(EVT_FRIENDPVP_INVITELIST_SUCC);  // a page of players is in the model
DEFINE_EVENT(
    EVT_FRIENDPVP_RECEIVEINVITATION);  // {`roomId`, `nickname`, `headImg`, `headFrame`, `level`, `grade`, `endsAt`}
