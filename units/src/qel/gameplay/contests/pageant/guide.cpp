// Written by CMake.
#include "src/qel/gameplay/contests/pageant/guide/BeautyStrategyDetailWidget.cpp"
#include "src/qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.cpp"
#include "src/qel/gameplay/contests/pageant/guide/BeautyStrategyList.cpp"
#include "src/qel/gameplay/contests/pageant/guide/BeautyStrategyMediator.cpp"
#include "src/qel/gameplay/contests/pageant/guide/BeautyStrategySystem.cpp"
