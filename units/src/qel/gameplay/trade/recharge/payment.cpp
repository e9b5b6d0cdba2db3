// Written by CMake.
#include "src/qel/gameplay/trade/recharge/payment/PayOffOrder.cpp"
#include "src/qel/gameplay/trade/recharge/payment/PayOffSystem.cpp"
