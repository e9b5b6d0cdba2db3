// Written by CMake.
#include "src/qel/gameplay/events/activity/play/eggs/GoldEggActivity.cpp"
#include "src/qel/gameplay/events/activity/play/eggs/GoldEggMediator.cpp"
