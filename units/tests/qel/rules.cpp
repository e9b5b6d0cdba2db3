// Written by CMake.
#include "tests/qel/rules/ResetUtilsTest.cpp"
#include "tests/qel/rules/StrengthTest.cpp"
