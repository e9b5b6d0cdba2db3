// Written by CMake.
#include "tests/qel/gameplay/social/rank/RankTest.cpp"
