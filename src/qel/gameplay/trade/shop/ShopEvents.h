#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_SHOP_REFRESH_SUCC);       // {`shopId`}: the shop was fetched anew, or refreshed for diamonds
DEFINE_EVENT(EVT_REFRESHSHOPBYRSET_SUCC);  // all shops have come with the daily reset
// Something was bought: {`shopId`, `positionId`, `itemData`: the `ShopGoods`}. The second event is for purchases with
// money.
DEFINE_EVENT(EVT_SHOP_BUY_REFRESH_SUCC);
DEFINE_EVENT(EVT_SHOP_TIMELIMIT_MONEYBUY_REFRESH_SUCC);
DEFINE_EVENT(EVT_SUPPLY_FINISH);  // the player has taken back all that was missed while away
