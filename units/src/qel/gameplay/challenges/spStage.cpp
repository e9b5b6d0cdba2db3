// Written by CMake.
#include "src/qel/gameplay/challenges/spStage/SpStageModule.cpp"
#include "src/qel/gameplay/challenges/spStage/controller/SpStageSystem.cpp"
#include "src/qel/gameplay/challenges/spStage/model/SpStagePoint.cpp"
