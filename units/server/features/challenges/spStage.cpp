// Written by CMake.
#include "server/features/challenges/spStage/SpStageOperations.cpp"
