#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_CLUB_AUTO_EMBATTLE_SUCCESS);         // the server has chosen a team's heroes: {`team`}
DEFINE_EVENT(EVT_CLUBARENA_SAVETEAM_SUCCESS);         // a team was saved: {`response`}
DEFINE_EVENT(EVT_CLUBARENA_GETMOTOR_REWARD_SUCCESS);  // {`reward`}: the chest's reward was taken
DEFINE_EVENT(EVT_CLUBARENA_PUSH_NEW_REPORT);          // a report has come, or the list was read
// The player has closed the result of a quick challenge.
DEFINE_EVENT(EVT_CLUBARENA_THEME_QUICKBATTLE_SUCCESS);
// The main screen has reloaded because the season has other themes.
DEFINE_EVENT(EVT_CLUBARENA_ATHEMCGANGETEAMVIEW_SUCCESS);
// Asks the main screen to fill itself anew. Nobody sends it yet.
DEFINE_EVENT(EVT_CLUBARENA_BATTLETIMEWAIT_SUCCESS);

// The next four follow a refusal of the server. In this order: the arena is locked or asleep, the season lacks the
// theme, the report is gone, the rival has moved.
DEFINE_EVENT(EVT_CLUBARENA_GAMESLEEP_SUCCESS);
DEFINE_EVENT(EVT_CLUBARENA_REFRESHATHEM_SUCCESS);
DEFINE_EVENT(EVT_CLUBARENA_BATTLE_REPORT_OUT_TIME);
DEFINE_EVENT(EVT_CLUBARENA_CHANGEPLAYER_SUCCESS);

// Nobody sends these yet.
DEFINE_EVENT(EVT_CLUBARENA_THEME_RANK_RAISE);
DEFINE_EVENT(EVT_CLUBARENA_DORESSET_SUCCESS);
