// Written by CMake.
#include "src/qel/assets/tips/ItemTips.cpp"
#include "src/qel/assets/tips/ItemTipsMediator.cpp"
