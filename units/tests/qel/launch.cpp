// Written by CMake.
#include "tests/qel/launch/LaunchRoadTest.cpp"
#include "tests/qel/launch/LoginTest.cpp"
#include "tests/qel/launch/ServerListTest.cpp"
