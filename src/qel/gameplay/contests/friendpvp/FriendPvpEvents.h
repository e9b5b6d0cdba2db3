#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_FRIENDPVP_DATAUODATA);  // the room has changed
DEFINE_EVENT(EVT_FRIENDPVP_KICKOUT);     // the player is no longer in the room
// After a request to start the battle, either EVT_FRIENDPVP_ENTERBATTLE or EVT_FRIENDPVP_ENTERBATTLE_FAIL is
// dispatched.
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE);
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE_FAIL);
DEFINE_EVENT(EVT_FRIENDPVP_INVITELIST_SUCC);  // the model has a page of players to invite
DEFINE_EVENT(
    EVT_FRIENDPVP_RECEIVEINVITATION);  // {`roomId`, `nickname`, `headImg`, `headFrame`, `level`, `grade`, `endsAt`}
