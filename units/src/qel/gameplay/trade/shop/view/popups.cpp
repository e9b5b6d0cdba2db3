// Written by CMake.
#include "src/qel/gameplay/trade/shop/view/popups/BaseShopBuyMediator.cpp"
#include "src/qel/gameplay/trade/shop/view/popups/ShopBuyMediator.cpp"
#include "src/qel/gameplay/trade/shop/view/popups/ShopRefreshMediator.cpp"
#include "src/qel/gameplay/trade/shop/view/popups/ShopSellMediator.cpp"
#include "src/qel/gameplay/trade/shop/view/popups/ShopTimeLimitBuyMediator.cpp"
