// Written by CMake.
#include "tests/qel/gameplay/trade/recharge/RechargeTest.cpp"
