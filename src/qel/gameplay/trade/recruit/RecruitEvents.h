#pragma once

#include "foundation/EventType.h"

// These events are about the standard pools. Draws of events send EVT_ACTIVITY_DOACTIVITY_SUCC.
DEFINE_EVENT(EVT_RECRUIT_SUCC);                // heroes or equipment were drawn: {`rewards`, `recruitId`, `isAgain`}
DEFINE_EVENT(EVT_SIGNET_RECRUIT_SUCC);         // signets were drawn: {`rewards`, `recruitId`, `isAgain`}
DEFINE_EVENT(EVT_RECRUIT_FAIL);                // a draw was refused, by the server or by the game itself
DEFINE_EVENT(EVT_RECRUIT_BOX_GET_SUCC);        // a box for draws was opened: {`resCode`, `data`: {`rewards`}}
DEFINE_EVENT(EVT_RECRUIT_EQUIP_ONCE_REFRESH);  // the server has sent the free draws anew
