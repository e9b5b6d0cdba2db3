// Written by CMake.
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantEntranceMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantForeshowMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantMainMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantPresentMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantScheduleMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/BeautyPageantThroneMediator.cpp"
