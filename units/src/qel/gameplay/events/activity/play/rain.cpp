// Written by CMake.
#include "src/qel/gameplay/events/activity/play/rain/RedpackRainActivity.cpp"
#include "src/qel/gameplay/events/activity/play/rain/RedpackRainMediator.cpp"
#include "src/qel/gameplay/events/activity/play/rain/RedpackRainSystem.cpp"
