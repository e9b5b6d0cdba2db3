#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CLUB_DRAVOK_REOPEN_SUCC);
// Dispatched when today's packs have changed, or the player has taken the day's rewards.
DEFINE_EVENT(EVT_CLUB_DRAVOK_REWARD_CHANGE);
DEFINE_EVENT(EVT_CLUB_DRAVOK_RECEIVE_ANNOUNCE);  // {`isFirstRequest`}
