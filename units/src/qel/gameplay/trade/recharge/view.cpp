// Written by CMake.
#include "src/qel/gameplay/trade/recharge/view/RechargeLook.cpp"
#include "src/qel/gameplay/trade/recharge/view/RechargeMainMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/RechargeVipExpBar.cpp"
