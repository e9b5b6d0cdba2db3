// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/daily/ActivityFriendBargain.cpp"
#include "src/qel/gameplay/events/activity/rewards/daily/EightLoginMediators.cpp"
#include "src/qel/gameplay/events/activity/rewards/daily/FreeStaminaMediators.cpp"
#include "src/qel/gameplay/events/activity/rewards/daily/FriendBargainMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/daily/NewPlayActivity.cpp"
#include "src/qel/gameplay/events/activity/rewards/daily/NewPlayActivityMediator.cpp"
