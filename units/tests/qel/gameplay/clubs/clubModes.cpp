// Written by CMake.
#include "tests/qel/gameplay/clubs/clubModes/ClubBossRoadTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubBossServerTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubDravokRoadTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubDravokServerTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubDuelRoadTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubDuelServerTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubWarRoadTest.cpp"
#include "tests/qel/gameplay/clubs/clubModes/ClubWarServerTest.cpp"
