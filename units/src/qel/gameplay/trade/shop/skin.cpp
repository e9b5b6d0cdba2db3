// Written by CMake.
#include "src/qel/gameplay/trade/shop/skin/ShopSkinMediator.cpp"
#include "src/qel/gameplay/trade/shop/skin/ShopSkinRewardMediator.cpp"
#include "src/qel/gameplay/trade/shop/skin/SkinOffer.cpp"
