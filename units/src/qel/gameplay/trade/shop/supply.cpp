// Written by CMake.
#include "src/qel/gameplay/trade/shop/supply/QelSupplyMediator.cpp"
#include "src/qel/gameplay/trade/shop/supply/QelSupplySystem.cpp"
