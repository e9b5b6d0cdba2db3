// Written by CMake.
#include "src/qel/gameplay/challenges/equipStage/view/EquipStageDifficultyMediator.cpp"
#include "src/qel/gameplay/challenges/equipStage/view/EquipStageMainMediator.cpp"
#include "src/qel/gameplay/challenges/equipStage/view/EquipStageResultMediators.cpp"
#include "src/qel/gameplay/challenges/equipStage/view/EquipStageTabWidget.cpp"
