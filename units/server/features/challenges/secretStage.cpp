// Written by CMake.
#include "server/features/challenges/secretStage/SecretBattles.cpp"
#include "server/features/challenges/secretStage/SecretStageOperations.cpp"
