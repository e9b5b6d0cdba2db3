// Written by CMake.
#include "src/qel/gameplay/trade/recharge/view/popups/BuyGoldSuccMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/popups/MemberPopups.cpp"
#include "src/qel/gameplay/trade/recharge/view/popups/RechargeRuleMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/popups/ValuedMemberMainMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/popups/ValuedMemberPopups.cpp"
