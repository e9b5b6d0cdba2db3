// Written by CMake.
#include "src/qel/gameplay/events/activity/play/ranks/RankActivity.cpp"
#include "src/qel/gameplay/events/activity/play/ranks/RankActivityWidget.cpp"
