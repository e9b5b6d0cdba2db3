#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_ARENA_PUSH_NEW_REPORT);
DEFINE_EVENT(EVT_ARENA_REFRESHARENABYERROR);  // the server has refused a request, since the season's fights are over
DEFINE_EVENT(EVT_ARENA_GETDATACLOSEVIEW);     // season or state have changed: the arena's screens close
DEFINE_EVENT(EVT_ARENA_CHALLANGE);            // the player has fought: {`battleReport`}, or has swept: no data
DEFINE_EVENT(EVT_ARENA_CHALLANGEREFRESH);     // the rivals have changed: {`keepOppoPos`: true, `needReload`: true}
DEFINE_EVENT(EVT_ARENA_REFRESHENERY);         // the player has got other rivals: {`keepOppoPos`: true}
DEFINE_EVENT(EVT_ARENA_WORSHIP_SUCC);         // the player has worshipped the player `rid`: {`rid`}
DEFINE_EVENT(EVT_ARENA_BUYCHALLANGETIME);
DEFINE_EVENT(EVT_ARENA_CHANGEDECLARE);
DEFINE_EVENT(EVT_ARENA_SETTIPSTATE);
DEFINE_EVENT(EVT_ARENA_CHOOSE_HEAD_SUCC);
DEFINE_EVENT(EVT_ARENA_GETREWARDSUCC);          // {`response`: the rewards, `viewType`: an `ArenaRewardType`}
DEFINE_EVENT(EVT_ARENA_GETALLSCOREREWARDSUCC);  // {`response`: the rewards, `viewType`: an `ArenaRewardType`}
DEFINE_EVENT(EVT_ARENA_GETSEASONREWARD);        // the reward for the last season was taken: {`response`}
DEFINE_EVENT(EVT_ARENA_REPORTISLIKED);
DEFINE_EVENT(EVT_RESET_WORKSHIP_DONE);
