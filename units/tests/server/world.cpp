// Written by CMake.
#include "tests/server/world/BattlesTest.cpp"
#include "tests/server/world/BoardTest.cpp"
#include "tests/server/world/CalendarTest.cpp"
#include "tests/server/world/CountTest.cpp"
#include "tests/server/world/HooksTest.cpp"
#include "tests/server/world/PayoutTest.cpp"
#include "tests/server/world/TownsfolkTest.cpp"
