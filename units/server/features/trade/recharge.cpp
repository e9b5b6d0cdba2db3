// Written by CMake.
#include "server/features/trade/recharge/LuckyPackOperations.cpp"
#include "server/features/trade/recharge/LuckyRound.cpp"
#include "server/features/trade/recharge/OfferOperations.cpp"
#include "server/features/trade/recharge/OrderOperations.cpp"
#include "server/features/trade/recharge/PrivilegeOperations.cpp"
#include "server/features/trade/recharge/PurseOperations.cpp"
#include "server/features/trade/recharge/ValuedMemberOperations.cpp"
#include "server/features/trade/recharge/VipOperations.cpp"
