// Written by CMake.
#include "src/qel/gameplay/heroes/league/LeagueModule.cpp"
#include "src/qel/gameplay/heroes/league/controller/SchoolLeagueSystem.cpp"
#include "src/qel/gameplay/heroes/league/model/SchoolLeague.cpp"
