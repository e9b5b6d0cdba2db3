// Written by CMake.
#include "tests/qel/gameplay/player/setting/ExtendPackageTest.cpp"
#include "tests/qel/gameplay/player/setting/SettingTest.cpp"
