// Written by CMake.
#include "src/qel/gameplay/player/bag/view/BagMediator.cpp"
#include "src/qel/gameplay/player/bag/view/BagUseMediator.cpp"
#include "src/qel/gameplay/player/bag/view/BuyResourceMediator.cpp"
