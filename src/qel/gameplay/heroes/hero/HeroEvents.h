#pragma once

#include "foundation/EventType.h"

// Each of these is dispatched after its request has succeeded, when the hero already has the new data.
DEFINE_EVENT(EVT_HEROLEVELUP_SUCC);  // {`heroId`}
DEFINE_EVENT(EVT_BUYEXPITEM_SUCC);
DEFINE_EVENT(EVT_HEROEVOLUTIONLUP_SUCC);
DEFINE_EVENT(EVT_HEROSKILLUP_SUCC);      // {`slotId`}
DEFINE_EVENT(EVT_HEROSKILLONCEUP_SUCC);  // {}
DEFINE_EVENT(EVT_HEROSKILLUNLOCK_SUCC);  // {`slotId`}
DEFINE_EVENT(EVT_HEROVELARUP_SUCC);      // {`slotId`} if the skill was unlocked, nothing if it was raised
DEFINE_EVENT(EVT_BUYSKILLPOINT_SUCC);
DEFINE_EVENT(EVT_HEROSTARUP_SUCC);
DEFINE_EVENT(EVT_DEBRISCHANGE_SUCC);
DEFINE_EVENT(EVT_HEROINNERATTRIBUTEPOINT_SUCC);
DEFINE_EVENT(EVT_HEROINNERATTRIBUTEPAGE_SUCC);
DEFINE_EVENT(EVT_SOULUNLOCK_SUCC);
DEFINE_EVENT(EVT_SOULUPBYITEM_SUCC);
DEFINE_EVENT(EVT_SOULUPBYDIMOND_SUCC);
DEFINE_EVENT(EVT_HERORELATION_LEVELUP_SUCC);

// Dispatched if the server has refused exp items, so that the screen takes back the previewed level. {`heroId`}
DEFINE_EVENT(EVT_HEROLEVELUP_FAIL);
// Asks the level tab of the hero screen to send the exp items that the hero has eaten so far.
DEFINE_EVENT(EVT_SENDHEROUPSENDMESS_SUCC);
// Dispatched when the hero has eaten a special exp item, which is only previewed as yet.
DEFINE_EVENT(EVT_SPECIALPREVIEWNREFRESH_SUCC);
