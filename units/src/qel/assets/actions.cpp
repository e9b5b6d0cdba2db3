// Written by CMake.
#include "src/qel/assets/actions/ActionLibrary.cpp"
#include "src/qel/assets/actions/NumberRolls.cpp"
