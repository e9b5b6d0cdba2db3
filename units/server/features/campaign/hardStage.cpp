// Written by CMake.
#include "server/features/campaign/hardStage/HardRewards.cpp"
#include "server/features/campaign/hardStage/HardRuns.cpp"
#include "server/features/campaign/hardStage/HardStageOperations.cpp"
