// Written by CMake.
#include "src/qel/gameplay/events/activity/view/ActivityBoxMediator.cpp"
#include "src/qel/gameplay/events/activity/view/ActivityMediator.cpp"
