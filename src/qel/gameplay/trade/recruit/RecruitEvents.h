#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_RECRUIT_SUCC);                // {`rewards`, `recruitId`, `isAgain`}
DEFINE_EVENT(EVT_SIGNET_RECRUIT_SUCC);         // the same
DEFINE_EVENT(EVT_RECRUIT_FAIL);                // a draw was refused
DEFINE_EVENT(EVT_RECRUIT_BOX_GET_SUCC);        // {`resCode`, `data`: {`rewards`}}
DEFINE_EVENT(EVT_RECRUIT_EQUIP_ONCE_REFRESH);  // the free draws were read anew
