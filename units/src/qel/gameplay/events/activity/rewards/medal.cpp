// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/medal/MedalActivity.cpp"
#include "src/qel/gameplay/events/activity/rewards/medal/MedalMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/medal/MedalOfferMediator.cpp"
