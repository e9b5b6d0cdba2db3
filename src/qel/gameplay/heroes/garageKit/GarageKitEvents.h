#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded, without data.
DEFINE_EVENT(EVT_GARAGE_KIT_HERO_ACTIVE_SUCC);
DEFINE_EVENT(EVT_GARAGE_KIT_HERO_UPSTAR_SUCC);
DEFINE_EVENT(EVT_GARAGE_KIT_SPECIAL_SKILL_UPSTAR_SUCC);
