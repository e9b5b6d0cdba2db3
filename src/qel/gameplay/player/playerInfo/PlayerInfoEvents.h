#pragma once

#include "foundation/EventType.h"

// The player wants to hear no more of somebody: {`rid`, `nickname`}. Whoever keeps the blacklist listens.
DEFINE_EVENT(EVT_PLAYERINFO_BLACKLIST);
