#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded, with {`resCode`, `data`: the server's answer}.
DEFINE_EVENT(EVT_SCHOOLLEAGUE_UNLOCK_HERO_SUCC);
DEFINE_EVENT(EVT_SCHOOLLEAGUE_UPDATE_HERO_SUCC);
