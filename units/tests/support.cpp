// Written by CMake.
#include "tests/support/Debts.cpp"
#include "tests/support/GameTest.cpp"
#include "tests/support/PlayingTest.cpp"
#include "tests/support/Refusals.cpp"
#include "tests/support/ScreenFaults.cpp"
#include "tests/support/SeededChance.cpp"
