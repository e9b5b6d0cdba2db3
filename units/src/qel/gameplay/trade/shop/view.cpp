// Written by CMake.
#include "src/qel/gameplay/trade/shop/view/ShopMainGoods.cpp"
#include "src/qel/gameplay/trade/shop/view/ShopMainMediator.cpp"
#include "src/qel/gameplay/trade/shop/view/ShopMainPages.cpp"
#include "src/qel/gameplay/trade/shop/view/ShopMainTimes.cpp"
