#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded.
DEFINE_EVENT(EVT_HERO_REFINE_SUCC);
DEFINE_EVENT(EVT_HERO_REFINE_SAVE_SUCC);              // {`isSave`}
DEFINE_EVENT(EVT_HERO_STUDY_GROUP_SLOT_UNLOCK_SUCC);  // {`response`, `index`}
DEFINE_EVENT(EVT_HERO_STUDY_GROUP_SLOT_JOIN_SUCC);    // {`response`, `heroId`, `cache`: the former {`combat`, `attr`}}
DEFINE_EVENT(EVT_HERO_STUDY_GROUP_SLOT_QUIT_SUCC);    // {`response`, `index`}
DEFINE_EVENT(EVT_HERO_AWAKEN_UNLOCK_SUCC);            // {`response`, `heroId`}
DEFINE_EVENT(EVT_HERO_AWAKEN_FINISH_SUCC);            // {`response`, `heroId`}
DEFINE_EVENT(EVT_HEROREBORN_RESET_DONE);              // {`reward`, `heroId`}
// Dispatched when a hero's look has changed.
DEFINE_EVENT(EVT_USEHEROSkIN_SUCC);
