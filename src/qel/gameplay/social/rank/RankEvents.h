#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_RANK_SCHOOL_REWARD_SUC);  // a goal of the school ranking was collected: {`rewards`}
