#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC);  // {`rewards`}
DEFINE_EVENT(EVT_MONTHSIGNIN_RESET_DONE);          // another day has begun
