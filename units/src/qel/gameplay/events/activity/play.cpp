// Written by CMake.
#include "src/qel/gameplay/events/activity/play/ActivityPlayModule.cpp"
#include "src/qel/gameplay/events/activity/play/ActivityStallMediator.cpp"
