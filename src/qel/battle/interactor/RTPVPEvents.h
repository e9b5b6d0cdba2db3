#pragma once

#include "foundation/EventType.h"

// What the battle server pushes, with its data.
DEFINE_EVENT(EVT_RTPVP_BATTLE_MATCH);
DEFINE_EVENT(EVT_RTPVP_BATTLE_FRAME);
// {`resultData`}: the battle is over and the connection closed.
DEFINE_EVENT(EVT_RTPVP_BATTLE_RESULT);
DEFINE_EVENT(EVT_RTPVP_BATTLE_EMOJI);
// {`battleSession`}: a fetched battle is to be shown.
DEFINE_EVENT(EVT_RTPVP_BATTLE_SCENE);

// The connection to the battle server: stands; couldn't be made; couldn't be made, or is lost for good.
DEFINE_EVENT(EVT_RTPVP_CONN_SUCC);
DEFINE_EVENT(EVT_RTPVP_CONN_FAIL);
DEFINE_EVENT(EVT_RTPVP_CONN_ERROR);
// It was lost and stands again; pushes may have been missed.
DEFINE_EVENT(EVT_RTPVP_CONN_RESUMED);
// A request got no answer: the parameters of the text "REQ_FAIL".
DEFINE_EVENT(EVT_RTPVP_REQ_ERROR);
// A request was refused: {`resCode`}.
DEFINE_EVENT(EVT_RTPVP_LOGIC_ERROR);

// The scene plays at this pace from now on, to catch up with the server: the factor itself.
DEFINE_EVENT(EVT_RTPVP_BATTLE_SPEEDUP);
// The server is silent; the scene's clock stops until it is heard again.
DEFINE_EVENT(EVT_RTPVP_BATTLE_STOPTICK);
// A match of a battle-chess room begins.
DEFINE_EVENT(EVT_RTPVP_BATTLECHESS_BATTLE_START);
