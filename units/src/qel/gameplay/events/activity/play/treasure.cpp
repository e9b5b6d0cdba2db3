// Written by CMake.
#include "src/qel/gameplay/events/activity/play/treasure/PotentialTreasureActivity.cpp"
#include "src/qel/gameplay/events/activity/play/treasure/PotentialTreasureMediator.cpp"
#include "src/qel/gameplay/events/activity/play/treasure/PotentialTreasureSystem.cpp"
