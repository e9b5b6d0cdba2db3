// Written by CMake.
#include "src/qel/gameplay/trade/shop/view/component/ShopCoinLayer.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopCurrencyTips.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopGoodsGrid.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopItem.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopLook.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopSellItem.cpp"
#include "src/qel/gameplay/trade/shop/view/component/ShopTimeLimitItem.cpp"
