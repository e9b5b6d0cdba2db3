// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/RewardEventsModule.cpp"
