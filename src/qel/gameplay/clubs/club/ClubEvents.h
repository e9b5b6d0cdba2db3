#pragma once

#include "foundation/EventType.h"

// The player is in a club now: he founded it, joined an open one, or was accepted or invited. The last two follow each.
DEFINE_EVENT(EVT_CLUB_CREATECLUB_SUCC);
DEFINE_EVENT(EVT_CLUB_CREATE_FREE);
DEFINE_EVENT(EVT_CLUB_APPLYSCUESS_SUCC);
DEFINE_EVENT(EVT_CLUB_ENTER_SUCC);
DEFINE_EVENT(EVT_CLUBAGREEENTER_SUCC);
// He left, or was removed while the club's screen is open.
DEFINE_EVENT(EVT_CLUB_QUIT_SUCC);

// The record has taken an answer or a push; also when he has no club any more.
DEFINE_EVENT(EVT_CLUB_SYNCHRONIZED);
// Somebody else changed the club, while its screen is open. Never after `requestClubInfo`.
DEFINE_EVENT(EVT_CLUB_REFRESHCLUBINFO_SUCC);
DEFINE_EVENT(EVT_CLUB_PUSHREDPOINT_SUCC);
DEFINE_EVENT(EVT_CLUB_PUSHPOSITIONCHANGE_SUCC);

DEFINE_EVENT(EVT_CLUB_SETCLUBAUDIT_SUCC);
DEFINE_EVENT(EVT_CLUBAUDIT_REFRESH_SUCC);  // the applicants have come anew
DEFINE_EVENT(EVT_CLUB_MEMBERS_CHANGED);
DEFINE_EVENT(EvT_REFRESH_CLUB_ANNOUNCEMENT);
DEFINE_EVENT(EVT_CLUBDONATE_SUCC);  // {`exp`}

DEFINE_EVENT(EVT_CLUBTRAIN_TRAINHERO_CHANGE);  // {`trainingHeroes`}
DEFINE_EVENT(EVT_CLUBTRAIN_CLOSE_GIVEOTHER_SPEED);
