#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_TASK_REWARD_SUCC);             // one task's reward or all were taken: {`response`: the rewards}
DEFINE_EVENT(EVT_TASK_REFRESHVIEW);             // tasks have changed or started over
DEFINE_EVENT(EVT_BOX_REWARD_SUCC);              // a chest of the day was taken: {`response`: the rewards}
DEFINE_EVENT(EVT_TASK_TRIGGER_PLAYER_LEVELUP);  // a reward raised the player's level
