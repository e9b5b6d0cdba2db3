// Written by CMake.
#include "tests/newcomer/Diary.cpp"
#include "tests/newcomer/FirstMonthTest.cpp"
#include "tests/newcomer/Newcomer.cpp"
#include "tests/newcomer/Reflexes.cpp"
#include "tests/newcomer/Routine.cpp"
#include "tests/newcomer/Sight.cpp"
