// Written by CMake.
#include "src/qel/gameplay/contests/wof/model/map/WOFMap.cpp"
