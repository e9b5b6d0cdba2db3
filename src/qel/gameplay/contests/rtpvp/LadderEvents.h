#pragma once

#include "foundation/EventType.h"

// The game server has told how the season and the player's standing are.
DEFINE_EVENT(EVT_LADDER_SEASON_READ);

// Events of the search for a rival, which runs on the game server.
DEFINE_EVENT(EVT_LADDER_STARTMATCH);  // the player waits for a rival
DEFINE_EVENT(EVT_LADDER_CANCELMATCH_SUCC);
DEFINE_EVENT(EVT_LADDER_MATCH_SUCC);  // {`rival`, `battleRoom`}: the player has confirmed a match
DEFINE_EVENT(EVT_LADDER_MATCH_FAIL);  // {`waitsOn`}: true if the player is still in the queue

// Events of the picks and the team-up, which run on the battle server. `turn` is the rid of the player whose turn it
// is, or "" after the last pick.
DEFINE_EVENT(EVT_LADDER_BANPICK_START);  // {`heroes`, `turn`}
DEFINE_EVENT(EVT_LADDER_PICK_HERO);      // {`rid`, `heroId`, `turn`}
DEFINE_EVENT(EVT_LADDER_HERO_CHOSEN);    // {`turn`, perhaps `rid` and `heroId`}: the model's picks have changed
DEFINE_EVENT(EVT_LADDER_TEAMUP_START);
DEFINE_EVENT(EVT_LADDER_EMBATTLE_READY);  // {`ready`: rids}
