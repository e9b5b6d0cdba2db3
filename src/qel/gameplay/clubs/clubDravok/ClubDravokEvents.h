#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CLUB_DRAVOK_REOPEN_SUCC);
// Today's packs have changed, or the day was finished.
DEFINE_EVENT(EVT_CLUB_DRAVOK_REWARD_CHANGE);
DEFINE_EVENT(EVT_CLUB_DRAVOK_RECEIVE_ANNOUNCE);  // {`isFirstRequest`}
