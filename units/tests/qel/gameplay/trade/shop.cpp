// Written by CMake.
#include "tests/qel/gameplay/trade/shop/MintageTest.cpp"
#include "tests/qel/gameplay/trade/shop/RecoveryTest.cpp"
#include "tests/qel/gameplay/trade/shop/ShopTest.cpp"
