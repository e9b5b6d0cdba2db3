// Written by CMake.
#include "server/features/challenges/practice/Practice.cpp"
#include "server/features/challenges/practice/PracticeOperations.cpp"
