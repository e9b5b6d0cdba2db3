#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded.
DEFINE_EVENT(EVT_COLLECT_RANK_SUCC);
DEFINE_EVENT(EVT_COLLECT_GETTEAMREWARD_SUCC);  // {`response`: the answer's data, `cellIndex`}
DEFINE_EVENT(EVT_COLLECT_STORYUNLOCK_SUCC);    // {`response`: the rewards}
DEFINE_EVENT(EVT_COLLECT_ACTIVEFILE_SUCC);     // {`addExp`}
DEFINE_EVENT(EVT_COLLECT_UPDATEFILE_SUCC);     // the data that `requestRefreshFile` was given
DEFINE_EVENT(EVT_COLLECT_UNLOCKFAVOR_SUCC);    // {`info`: {`heroId`, `favorId`}}
DEFINE_EVENT(EVT_COLLECT_SECRETUNLOCK_SUCC);   // {`oldIdList`: the ids of the secrets that light up now}
DEFINE_EVENT(EVT_COLLECT_SECRETREWARD_SUCC);   // {`response`: the rewards}
DEFINE_EVENT(EVT_COLLECT_BIRTHDAYGIFT_SUCC);   // {`response`: the rewards, `heroIds`: whose birthday it is}
