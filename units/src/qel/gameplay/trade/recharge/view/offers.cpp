// Written by CMake.
#include "src/qel/gameplay/trade/recharge/view/offers/ChargeGuideMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/DailyOfferMediators.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/FirstRechargeMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/FlowerCheerRechargeMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/GrowthFundActivityMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/LuckyPackMediator.cpp"
#include "src/qel/gameplay/trade/recharge/view/offers/TimeLimitGiftMediator.cpp"
