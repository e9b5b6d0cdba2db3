#pragma once

#include "foundation/EventType.h"

// Each with the answer: {`resCode`, `data`}.
DEFINE_EVENT(EVT_SCHOOLLEAGUE_UNLOCK_HERO_SUCC);
DEFINE_EVENT(EVT_SCHOOLLEAGUE_UPDATE_HERO_SUCC);
