// Written by CMake.
#include "src/qel/gameplay/challenges/stagePractice/view/StagePracticeEmbattleMediator.cpp"
#include "src/qel/gameplay/challenges/stagePractice/view/StagePracticeMediator.cpp"
