// Written by CMake.
#include "server/features/trade/shop/MintageOperations.cpp"
#include "server/features/trade/shop/RecoveryOperations.cpp"
#include "server/features/trade/shop/ShopOperations.cpp"
#include "server/features/trade/shop/ShopStock.cpp"
#include "server/features/trade/shop/SkinOperations.cpp"
