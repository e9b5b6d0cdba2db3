#pragma once

#include "foundation/EventType.h"

// Matching, on the game server.
DEFINE_EVENT(EVT_LADDER_STARTMATCH);  // the player waits for a rival
DEFINE_EVENT(EVT_LADDER_CANCELMATCH_SUCC);
DEFINE_EVENT(EVT_LADDER_MATCH_SUCC);  // {`rival`, `battleRoom`}: found, and confirmed
DEFINE_EVENT(EVT_LADDER_MATCH_FAIL);  // {`waitsOn`}: the player is still in the queue

// Picks and team-up, on the battle server.
DEFINE_EVENT(EVT_LADDER_BANPICK_START);  // {`heroes`, `turn`}
DEFINE_EVENT(EVT_LADDER_PICK_HERO);      // {`rid`, `heroId`, `turn`}
DEFINE_EVENT(EVT_LADDER_HERO_CHOSEN);    // the same, once it is in the model
DEFINE_EVENT(EVT_LADDER_TEAMUP_START);
DEFINE_EVENT(EVT_LADDER_EMBATTLE_READY);  // {`ready`: rids}
