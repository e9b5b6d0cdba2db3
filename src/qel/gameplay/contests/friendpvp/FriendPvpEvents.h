#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_FRIENDPVP_DATAUODATA);  // the room's data have come
DEFINE_EVENT(EVT_FRIENDPVP_KICKOUT);     // the player is no longer in the room
// The battle has been started, so the game has to enter it. EVT_FRIENDPVP_ENTERBATTLE_FAIL comes instead if the start
// was refused, and later if a player couldn't enter.
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE);
DEFINE_EVENT(EVT_FRIENDPVP_ENTERBATTLE_FAIL);
DEFINE_EVENT(EVT_FRIENDPVP_INVITELIST_SUCC);  // the model has a page of players to invite
DEFINE_EVENT(
    EVT_FRIENDPVP_RECEIVEINVITATION);  // {`roomId`, `nickname`, `headImg`, `headFrame`, `level`, `grade`, `endsAt`}
