// Written by CMake.
#include "server/console/ConsoleArenaOperations.cpp"
#include "server/console/ConsoleCommand.cpp"
#include "server/console/ConsoleEquipOperations.cpp"
#include "server/console/ConsoleItemOperations.cpp"
#include "server/console/ConsoleOperations.cpp"
#include "server/console/ConsolePracticeOperations.cpp"
#include "server/console/ConsoleStageOperations.cpp"
#include "server/console/ConsoleTournamentOperations.cpp"
