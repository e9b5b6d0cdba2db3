#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_BEAUTY_PAGEANT_SYNCHRONIZED);  // the season or the throne has new data
DEFINE_EVENT(EVT_BEAUTY_PAGEANT_NEWS);          // the server has news; an open screen asks for them
DEFINE_EVENT(EVT_BEAUTY_PAGEANT_RANK_REFRESH);  // the fans rank popup was closed
DEFINE_EVENT(EVT_BEAUTY_FANS_CLUB_SYNCHRONIZED);
DEFINE_EVENT(EVT_BEAUTY_FANS_CLUB_ADDORCUT_SUCC);
DEFINE_EVENT(EVT_BEAUTYFANSCLUBADDCLOSE_SUCC);     // the members popup is gone
DEFINE_EVENT(EVT_BEAUTY_STRATEGY_STATUS_REFRESH);  // a request for a reward of the beauty guide was answered
