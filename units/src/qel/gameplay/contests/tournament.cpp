// Written by CMake.
#include "src/qel/gameplay/contests/tournament/TournamentModule.cpp"
#include "src/qel/gameplay/contests/tournament/controller/ZyvFightSystem.cpp"
#include "src/qel/gameplay/contests/tournament/controller/ZyvReplay.cpp"
#include "src/qel/gameplay/contests/tournament/model/ZyvFight.cpp"
#include "src/qel/gameplay/contests/tournament/model/ZyvFightClock.cpp"
