// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWish.cpp"
#include "src/qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWishMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/gifts/ActivityReceiveLogMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/gifts/DiamondBowlActivity.cpp"
#include "src/qel/gameplay/events/activity/rewards/gifts/DiamondBowlActivityMediator.cpp"
