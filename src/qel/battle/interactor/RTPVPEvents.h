#pragma once

#include "foundation/EventType.h"

// The battle server tells who fights, with both teams, or sends the next frames. The data is that of the server's push.
DEFINE_EVENT(EVT_RTPVP_BATTLE_MATCH);
DEFINE_EVENT(EVT_RTPVP_BATTLE_FRAME);
// {`resultData`}: the battle is over and the connection closed.
DEFINE_EVENT(EVT_RTPVP_BATTLE_RESULT);
// A player has sent an emoji. The data is that of the server's push.
DEFINE_EVENT(EVT_RTPVP_BATTLE_EMOJI);
// {`battleSession`}: asks the mode's screen to show a battle that was made from a match.
DEFINE_EVENT(EVT_RTPVP_BATTLE_SCENE);

// The connection to the battle server: SUCC when it has been made, FAIL when it couldn't be made, ERROR when it
// couldn't be made or is lost for good.
DEFINE_EVENT(EVT_RTPVP_CONN_SUCC);
DEFINE_EVENT(EVT_RTPVP_CONN_FAIL);
DEFINE_EVENT(EVT_RTPVP_CONN_ERROR);
// The connection was lost and has been restored. Pushes may have been missed.
DEFINE_EVENT(EVT_RTPVP_CONN_RESUMED);
// A request got no answer.
DEFINE_EVENT(EVT_RTPVP_REQ_ERROR);
// The server has refused a request: {`resCode`}.
DEFINE_EVENT(EVT_RTPVP_LOGIC_ERROR);

// The scene shall play faster to catch up with the server, or at its usual speed again. The data is the factor itself,
// 1 or more.
DEFINE_EVENT(EVT_RTPVP_BATTLE_SPEEDUP);
// The server has been silent for some seconds. Sent again and again until the next frames come; the battle stands still
// meanwhile.
DEFINE_EVENT(EVT_RTPVP_BATTLE_STOPTICK);
// A match of battle chess begins.
DEFINE_EVENT(EVT_RTPVP_BATTLECHESS_BATTLE_START);
