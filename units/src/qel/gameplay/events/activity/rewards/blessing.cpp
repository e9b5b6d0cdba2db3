// Written by CMake.
#include "src/qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWords.cpp"
#include "src/qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWordsMediator.cpp"
#include "src/qel/gameplay/events/activity/rewards/blessing/BlessingWordsListMediator.cpp"
