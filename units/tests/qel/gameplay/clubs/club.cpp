// Written by CMake.
#include "tests/qel/gameplay/clubs/club/ClubServerTest.cpp"
#include "tests/qel/gameplay/clubs/club/ClubTest.cpp"
