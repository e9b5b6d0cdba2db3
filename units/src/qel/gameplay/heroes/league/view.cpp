// Written by CMake.
#include "src/qel/gameplay/heroes/league/view/SchoolLeagueMediator.cpp"
