// Written by CMake.
#include "tests/qel/base/FitViewTest.cpp"
#include "tests/qel/base/PopupsTest.cpp"
#include "tests/qel/base/QelGameTest.cpp"
#include "tests/qel/base/ScenesTest.cpp"
#include "tests/qel/base/SystemKeeperTest.cpp"
#include "tests/qel/base/TextsTest.cpp"
