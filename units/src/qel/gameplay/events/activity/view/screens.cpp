// Written by CMake.
#include "src/qel/gameplay/events/activity/view/screens/ActivityAreaMediator.cpp"
#include "src/qel/gameplay/events/activity/view/screens/ActivityScreens.cpp"
