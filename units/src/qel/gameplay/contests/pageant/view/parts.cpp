// Written by CMake.
#include "src/qel/gameplay/contests/pageant/view/parts/BeautyPageantButtonBarWidget.cpp"
#include "src/qel/gameplay/contests/pageant/view/parts/BeautyPageantFansWidget.cpp"
#include "src/qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.cpp"
#include "src/qel/gameplay/contests/pageant/view/parts/PageantLook.cpp"
