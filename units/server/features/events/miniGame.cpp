// Written by CMake.
#include "server/features/events/miniGame/ClubGameOperations.cpp"
#include "server/features/events/miniGame/EventGameOperations.cpp"
#include "server/features/events/miniGame/GameBoards.cpp"
#include "server/features/events/miniGame/GameRuns.cpp"
#include "server/features/events/miniGame/StageGameOperations.cpp"
