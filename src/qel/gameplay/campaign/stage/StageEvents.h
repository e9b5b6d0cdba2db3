#pragma once

#include "foundation/Event.h"

// A box was emptied: {`response`: its rewards, `notShowRewardView`: who asked shows them, `runBoxCallBack`}.
DEFINE_EVENT(EVT_STAGE_BOX_RECEIVE_SUCC);
DEFINE_EVENT(EVT_SPECIAL_BOX_CLICKED);         // the same, for a counted tap of a times box
DEFINE_EVENT(EVT_HARDSTAGE_POINTREWARD_SUCC);  // the same, for a reward of a hard point

// A run box is to run on: {`param` {`pointId`, `targetPointId`, `isFinalPoint`, `originalPointId`, `box`},
// `response` {`rewards`}}. Its first step has no `response`.
DEFINE_EVENT(EVT_RUN_BOX_CLICKED);
DEFINE_EVENT(EVT_ADD_RUN_BOX);  // it has arrived: {`targetPointId`}

DEFINE_EVENT(EVT_STAGE_WIPE_SUCC);  // {`wipes`: a list of {`pointId`, `playerExp`, `goldReward`, `itemRewards`}}
DEFINE_EVENT(EVT_STAGE_REFRESH_HEROPRESENT);
// The guided maps are over: a hand points the way to the third.
DEFINE_EVENT(EVT_SKILLGUIDE_FINISH);
// The point is played as a game of its own: {`pointId`}.
DEFINE_EVENT(EVT_STAGE_MINIGAME);
// A popup gives way to a screen, and wants to be opened again afterwards: {`view`, `data`}.
DEFINE_EVENT(EVT_STAGE_POPUP_WAITS);

DEFINE_EVENT(EVT_ADVENTURE_CHANGEPOINT_SUCC);  // another point is the current one
DEFINE_EVENT(EVT_ADVENTURE_FASTREWARD_SUESS);  // {`rewards`}
// The answer: {`data` {`deadBoxIds`}, `d`: the player's changes}.
DEFINE_EVENT(EVT_ADVENTURE_CALLFRIENDS_SUESS);
DEFINE_EVENT(EVT_ADVENTURE_CALLFRIENDS_REFUSED);
