#pragma once

#include "foundation/EventType.h"

DEFINE_EVENT(EVT_SHOP_REFRESH_SUCC);       // {`shopId`}: it was read anew, or refreshed for diamonds
DEFINE_EVENT(EVT_REFRESHSHOPBYRSET_SUCC);  // the daily reset has brought all shops
// Both {`shopId`, `positionId`, `itemData`: the `ShopGoods`}; the second after a payment with money.
DEFINE_EVENT(EVT_SHOP_BUY_REFRESH_SUCC);
DEFINE_EVENT(EVT_SHOP_TIMELIMIT_MONEYBUY_REFRESH_SUCC);
DEFINE_EVENT(EVT_SUPPLY_FINISH);  // nothing is left to recover
