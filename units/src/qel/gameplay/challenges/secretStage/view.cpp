// Written by CMake.
#include "src/qel/gameplay/challenges/secretStage/view/SecretStageEmbattleMediator.cpp"
#include "src/qel/gameplay/challenges/secretStage/view/SecretStageMediator.cpp"
#include "src/qel/gameplay/challenges/secretStage/view/SecretStageRecordMediator.cpp"
