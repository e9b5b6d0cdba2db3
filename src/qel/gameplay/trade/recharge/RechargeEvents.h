#pragma once

#include "foundation/EventType.h"
#include "qel/gameplay/player/bag/BagEvents.h"  // EVT_DIAMOND_RECHARGE_SUCC

DEFINE_EVENT(EVT_BUY_MONTHCARD_SUCC);
DEFINE_EVENT(EVT_PURCHASE_MEMBER_SUCC);
DEFINE_EVENT(EVT_MEMBER_GETREWARD_SUCC);   // a member's gift was taken: {`data`: the rewards}
DEFINE_EVENT(EVT_DOWNLOAD_MAIN_PIC_SUCC);  // a picture for the valued member's carousel has loaded
