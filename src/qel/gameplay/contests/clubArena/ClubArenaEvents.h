#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CLUB_AUTO_EMBATTLE_SUCCESS);         // {`team`}
DEFINE_EVENT(EVT_CLUBARENA_SAVETEAM_SUCCESS);         // {`response`}
DEFINE_EVENT(EVT_CLUBARENA_GETMOTOR_REWARD_SUCCESS);  // {`reward`}: the time reward was taken
DEFINE_EVENT(EVT_CLUBARENA_PUSH_NEW_REPORT);          // one has come, or the list was read
// The result of a quick challenge was seen.
DEFINE_EVENT(EVT_CLUBARENA_THEME_QUICKBATTLE_SUCCESS);
// The main screen has reloaded for other themes.
DEFINE_EVENT(EVT_CLUBARENA_ATHEMCGANGETEAMVIEW_SUCCESS);
// Asks the main screen to fill itself anew.
DEFINE_EVENT(EVT_CLUBARENA_BATTLETIMEWAIT_SUCCESS);

// Why the server has refused: locked or asleep; the themes have changed; the report is gone; the rival has moved.
DEFINE_EVENT(EVT_CLUBARENA_GAMESLEEP_SUCCESS);
DEFINE_EVENT(EVT_CLUBARENA_REFRESHATHEM_SUCCESS);
DEFINE_EVENT(EVT_CLUBARENA_BATTLE_REPORT_OUT_TIME);
DEFINE_EVENT(EVT_CLUBARENA_CHANGEPLAYER_SUCCESS);

// Nobody sends these yet.
DEFINE_EVENT(EVT_CLUBARENA_THEME_RANK_RAISE);
DEFINE_EVENT(EVT_CLUBARENA_DORESSET_SUCCESS);
