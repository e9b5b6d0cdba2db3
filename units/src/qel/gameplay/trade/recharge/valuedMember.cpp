// Written by CMake.
#include "src/qel/gameplay/trade/recharge/valuedMember/ValuedMember.cpp"
#include "src/qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.cpp"
