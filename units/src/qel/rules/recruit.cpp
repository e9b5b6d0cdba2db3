// Written by CMake.
#include "src/qel/rules/recruit/DrawRules.cpp"
