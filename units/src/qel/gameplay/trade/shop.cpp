// Written by CMake.
#include "src/qel/gameplay/trade/shop/ShopModule.cpp"
#include "src/qel/gameplay/trade/shop/controller/ShopPoints.cpp"
#include "src/qel/gameplay/trade/shop/controller/ShopRequests.cpp"
#include "src/qel/gameplay/trade/shop/controller/ShopSystem.cpp"
#include "src/qel/gameplay/trade/shop/model/ShopGoods.cpp"
#include "src/qel/gameplay/trade/shop/model/ShopGroup.cpp"
