#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_TB_JOIN_SUCC);        // the player is in a team: {`showBuff`: true if they have founded it}
DEFINE_EVENT(EVT_TB_UPDATEDATA_SUCC);  // data about the team or the player's run have come
DEFINE_EVENT(EVT_TB_RESET_SUCC);
DEFINE_EVENT(EVT_TB_CALL_RECEIVED);
DEFINE_EVENT(EVT_TB_OPENSTAGEBOX_SUCC);  // {`rewards`: the opened box's, or at the end what the others held}
DEFINE_EVENT(EVT_TB_OPENSTAGEBOX_FAILED);
DEFINE_EVENT(EVT_TEAMBATTLE_SELECTHERO_SUCC);
DEFINE_EVENT(EVT_TEAMBATTLE_ASSISTHERO_SUCC);
DEFINE_EVENT(EVT_TEAMBATTLE_INVITELIST_SUCC);
DEFINE_EVENT(EVT_TEAMBATTLE_INVITE_SUCC);  // a lent hero has come or gone: {`chtype`: a `TBInviteAction`}
DEFINE_EVENT(EVT_TEAMBATTLE_LEAVETEAM_SUCC);
