// Written by CMake.
#include "tests/qel/gameplay/heroes/team/EmbattleScreenTest.cpp"
