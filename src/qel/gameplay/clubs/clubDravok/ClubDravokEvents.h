#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CLUB_DRAVOK_REOPEN_SUCC);
// Dispatched when today's packs have changed, or the player has taken the day's rewards.
DEFINE_EVENT(EVT_CLUB_DRAVOK_REWARD_CHANGE);
// Dispatched when the news of who got what from a pack have arrived, with {`isFirstRequest`}: whether they were asked
// for from the beginning.
DEFINE_EVENT(EVT_CLUB_DRAVOK_RECEIVE_ANNOUNCE);
