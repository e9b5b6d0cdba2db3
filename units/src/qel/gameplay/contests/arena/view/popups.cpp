// Written by CMake.
#include "src/qel/gameplay/contests/arena/view/popups/ArenaBuyPopups.cpp"
#include "src/qel/gameplay/contests/arena/view/popups/ArenaPopups.cpp"
