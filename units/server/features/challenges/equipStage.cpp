// Written by CMake.
#include "server/features/challenges/equipStage/EquipStageOperations.cpp"
