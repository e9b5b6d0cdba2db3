// Written by CMake.
#include "src/qel/battle/view/banner/BattleNameWidget.cpp"
