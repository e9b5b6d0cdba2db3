#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_TASK_REWARD_SUCC);             // {`response`: the rewards}
DEFINE_EVENT(EVT_TASK_REFRESHVIEW);             // tasks changed or began anew
DEFINE_EVENT(EVT_BOX_REWARD_SUCC);              // {`response`: the rewards}
DEFINE_EVENT(EVT_TASK_TRIGGER_PLAYER_LEVELUP);  // a task's reward raised the player's level
