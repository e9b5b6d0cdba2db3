#pragma once

#include "foundation/EventType.h"

// The player has bought a play of an event's game, but not of the deep sea.
DEFINE_EVENT(EVT_ACTIVITY_MINIGAME_BUYTIMES_SCUESS);
// The result popup of an event's game has begun another run.
DEFINE_EVENT(EVT_ACTIVITY_MINIGAME_BUYTIMESANDBEGIN_SCUESS);
// The server has answered the end of a run in an event's game: {`response`: {`data`}}, or no data if it has refused the
// run.
DEFINE_EVENT(EVT_ACTIVITY_MINIGAME_RESULT_SCUESS);
// For the games of the club, like the three above: a play was bought, another run has begun, a run's end was answered.
DEFINE_EVENT(EVT_CLUB_MINIGAME_BUYTIMES_SCUESS);
DEFINE_EVENT(EVT_CLUB_MINIGAME_BUYTIMESANDBEGIN_SCUESS);
DEFINE_EVENT(EVT_CLUB_MINIGAME_RESULT_SCUESS);

DEFINE_EVENT(EVT_PLANEWAR_STAGE_PAUSE);     // a run is paused: {`rewards`: item id to amount}
DEFINE_EVENT(EVT_PLANEWAR_GAMEOVER);        // a run is won or lost: {`isWin`, `planes`, `score`, `rewards`, `time`}
DEFINE_EVENT(EVT_PLANEWAR_PAUSETIP_CLOSE);  // the run goes on
// At a point of the campaign: the player goes on, leaves, or plays again.
DEFINE_EVENT(EVT_PLANEWAR_STAGE_RESUME);
DEFINE_EVENT(EVT_PLANEWAR_STAGE_CLOSE);
DEFINE_EVENT(EVT_PLANEWAR_RSTARTGAME);

DEFINE_EVENT(EVT_BREAKOUT_SKILLCARD_USED);
DEFINE_EVENT(EVT_BREAKOUT_UNIQUESKILL_USED);
DEFINE_EVENT(EVT_BREAKOUT_UNIQUESKILL_ACTIVE);
