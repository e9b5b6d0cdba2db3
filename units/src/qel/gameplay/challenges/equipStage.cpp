// Written by CMake.
#include "src/qel/gameplay/challenges/equipStage/EquipStageModule.cpp"
#include "src/qel/gameplay/challenges/equipStage/controller/EquipStageSystem.cpp"
