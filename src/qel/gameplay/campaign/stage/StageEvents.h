#pragma once

#include "foundation/Event.h"

// The player has taken boxes on a map: {`response`: the rewards, `notShowRewardView`: true if the requester shows them
// itself, `runBoxCallBack`: called after they were shown}.
DEFINE_EVENT(EVT_STAGE_BOX_RECEIVE_SUCC);
DEFINE_EVENT(EVT_SPECIAL_BOX_CLICKED);         // a box that pays for repeated taps: {`response`: the rewards}
DEFINE_EVENT(EVT_HARDSTAGE_POINTREWARD_SUCC);  // a reward of a hard point was taken: {`response`: the rewards}

// A run box, which pays at each point where the player catches it, runs on: {`param` {`pointId`, `targetPointId`:
// missing at the last stop, `isFinalPoint`, `originalPointId`, `box`: its widget, missing if it hid in a chest},
// `response` {`rewards`}}. There is no `response` when the box only begins to run, after the player has opened the
// chest at the start of its route.
DEFINE_EVENT(EVT_RUN_BOX_CLICKED);
DEFINE_EVENT(EVT_ADD_RUN_BOX);  // a run box has reached a point: {`targetPointId`}

// Points were swept: {`wipes`: a list of {`pointId`, `playerExp`, `goldReward`, `itemRewards`}}.
DEFINE_EVENT(EVT_STAGE_WIPE_SUCC);
DEFINE_EVENT(EVT_STAGE_REFRESH_HEROPRESENT);
// The player has passed the first two main maps, which have guides. A hand now points at the arrow to the third map.
DEFINE_EVENT(EVT_SKILLGUIDE_FINISH);
// The player starts a point that is played as a mini game: {`pointId`}.
DEFINE_EVENT(EVT_STAGE_MINIGAME);
// A popup closes to make room for a screen, and wants to be opened again afterwards: {`view`, `data`}.
DEFINE_EVENT(EVT_STAGE_POPUP_WAITS);

DEFINE_EVENT(EVT_ADVENTURE_CHANGEPOINT_SUCC);  // the player has come to another point of the road
DEFINE_EVENT(EVT_ADVENTURE_FASTREWARD_SUESS);  // a fast reward was bought: {`rewards`}
// The called friends have burst the boxes `deadBoxIds`: {`data` {`deadBoxIds`}, `d`: the changes of the player's data}.
DEFINE_EVENT(EVT_ADVENTURE_CALLFRIENDS_SUESS);
DEFINE_EVENT(EVT_ADVENTURE_CALLFRIENDS_REFUSED);
