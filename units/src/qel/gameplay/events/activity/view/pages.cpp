// Written by CMake.
#include "src/qel/gameplay/events/activity/view/pages/BaseActivityMediator.cpp"
#include "src/qel/gameplay/events/activity/view/pages/ExchangeActivityMediator.cpp"
#include "src/qel/gameplay/events/activity/view/pages/ListActivityMediator.cpp"
#include "src/qel/gameplay/events/activity/view/pages/TaskActivityMediator.cpp"
#include "src/qel/gameplay/events/activity/view/pages/TextPages.cpp"
