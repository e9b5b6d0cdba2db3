// Written by CMake.
#include "src/qel/gameplay/events/activity/play/myth/MythActivity.cpp"
#include "src/qel/gameplay/events/activity/play/myth/MythActivityCells.cpp"
#include "src/qel/gameplay/events/activity/play/myth/MythActivityMainMediator.cpp"
#include "src/qel/gameplay/events/activity/play/myth/MythActivityPlayerRankTipMediator.cpp"
#include "src/qel/gameplay/events/activity/play/myth/MythActivityTaskMediator.cpp"
