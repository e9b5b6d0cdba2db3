// Written by CMake.
#include "src/qel/gameplay/trade/shop/mintage/LuckyCatWidget.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageActivity.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageGoods.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageShopBuyMediator.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageShopGoods.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageShopMediator.cpp"
#include "src/qel/gameplay/trade/shop/mintage/MintageShoppingCartMediator.cpp"
