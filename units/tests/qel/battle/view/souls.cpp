// Written by CMake.
#include "tests/qel/battle/view/souls/SoulDisplayTest.cpp"
