// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/carnival/CarnivalActivity.cpp"
#include "src/qel/gameplay/events/activity/rewards/carnival/CarnivalMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/carnival/CarnivalPrizes.cpp"
#include "src/qel/gameplay/events/activity/rewards/carnival/CarnivalRows.cpp"
