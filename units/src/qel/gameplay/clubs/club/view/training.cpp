// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/training/ClubPracticeMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/training/ClubPracticeOtherSpeedMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/training/ClubPracticeOthersWidget.cpp"
#include "src/qel/gameplay/clubs/club/view/training/ClubPracticePopups.cpp"
#include "src/qel/gameplay/clubs/club/view/training/ClubSpotLook.cpp"
#include "src/qel/gameplay/clubs/club/view/training/ClubTrainCells.cpp"
