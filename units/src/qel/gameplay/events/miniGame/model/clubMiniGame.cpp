// Written by CMake.
#include "src/qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.cpp"
#include "src/qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTask.cpp"
