// Written by CMake.
#include "src/qel/gameplay/trade/recharge/RechargeModule.cpp"
#include "src/qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.cpp"
#include "src/qel/gameplay/trade/recharge/controller/RechargeOffers.cpp"
#include "src/qel/gameplay/trade/recharge/model/ChargeGuide.cpp"
#include "src/qel/gameplay/trade/recharge/model/MemberPrivilege.cpp"
#include "src/qel/gameplay/trade/recharge/model/RechargeAndVipModel.cpp"
