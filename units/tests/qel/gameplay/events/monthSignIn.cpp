// Written by CMake.
#include "tests/qel/gameplay/events/monthSignIn/MonthSignInTest.cpp"
