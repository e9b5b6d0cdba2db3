#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EAT_PEAK_BATTLE_AUTO_EMBATTLED_SUCCESS);  // the server has chosen the team's heroes: {`team`}
// Nobody sends this yet.
DEFINE_EVENT(EAT_PEAK_BATTLE_ENTER_BATTLE_SUCCESS);
