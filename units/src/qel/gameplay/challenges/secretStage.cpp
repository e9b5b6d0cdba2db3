// Written by CMake.
#include "src/qel/gameplay/challenges/secretStage/SecretStageModule.cpp"
#include "src/qel/gameplay/challenges/secretStage/controller/SecretStageSystem.cpp"
