// Written by CMake.
#include "tests/qel/gameplay/challenges/ChallengeStrengthTest.cpp"
#include "tests/qel/gameplay/challenges/EquipStageTest.cpp"
#include "tests/qel/gameplay/challenges/PracticeTest.cpp"
#include "tests/qel/gameplay/challenges/SecretStageTest.cpp"
#include "tests/qel/gameplay/challenges/SpStageTest.cpp"
#include "tests/qel/gameplay/challenges/TeamBattleTest.cpp"
