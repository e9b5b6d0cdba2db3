// Written by CMake.
#include "src/qel/rules/challenge/EquipStageRules.cpp"
#include "src/qel/rules/challenge/PracticeRules.cpp"
#include "src/qel/rules/challenge/SecretStageRules.cpp"
#include "src/qel/rules/challenge/TeamBattleRules.cpp"
