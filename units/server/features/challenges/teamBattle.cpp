// Written by CMake.
#include "server/features/challenges/teamBattle/CoopAnswers.cpp"
#include "server/features/challenges/teamBattle/CoopRunOperations.cpp"
#include "server/features/challenges/teamBattle/CoopTeamOperations.cpp"
#include "server/features/challenges/teamBattle/CoopTeams.cpp"
