// Written by CMake.
#include "src/qel/gameplay/trade/recharge/offers/FundActivity.cpp"
#include "src/qel/gameplay/trade/recharge/offers/GiftShop.cpp"
#include "src/qel/gameplay/trade/recharge/offers/OfferGoods.cpp"
#include "src/qel/gameplay/trade/recharge/offers/OneYuanTreasureGift.cpp"
#include "src/qel/gameplay/trade/recharge/offers/TimeLimitGift.cpp"
