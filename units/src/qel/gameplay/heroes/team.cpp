// Written by CMake.
#include "src/qel/gameplay/heroes/team/model/Team.cpp"
#include "src/qel/gameplay/heroes/team/model/TeamBook.cpp"
