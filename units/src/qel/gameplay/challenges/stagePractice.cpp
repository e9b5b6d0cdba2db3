// Written by CMake.
#include "src/qel/gameplay/challenges/stagePractice/StagePracticeModule.cpp"
#include "src/qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.cpp"
#include "src/qel/gameplay/challenges/stagePractice/model/StagePracticePoint.cpp"
#include "src/qel/gameplay/challenges/stagePractice/model/StagePracticeRankList.cpp"
