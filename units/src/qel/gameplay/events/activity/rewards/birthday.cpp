// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/birthday/ActivityBirthdayPartyDinner.cpp"
#include "src/qel/gameplay/events/activity/rewards/birthday/BirthdayPartyMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/birthday/ThankGivingServerRewardMediator.cpp"
