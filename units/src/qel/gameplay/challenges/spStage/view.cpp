// Written by CMake.
#include "src/qel/gameplay/challenges/spStage/view/SpStageMediator.cpp"
#include "src/qel/gameplay/challenges/spStage/view/SpStageShowHeroMediator.cpp"
