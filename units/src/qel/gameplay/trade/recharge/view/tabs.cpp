// Written by CMake.
#include "src/qel/gameplay/trade/recharge/view/tabs/RechargeMemberMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/tabs/RechargeMonthCardMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/tabs/RechargeOffersMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/tabs/RechargeShopMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/tabs/RechargeVipMediator.cpp"
