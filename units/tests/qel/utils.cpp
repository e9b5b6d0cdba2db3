// Written by CMake.
#include "tests/qel/utils/LinksTest.cpp"
#include "tests/qel/utils/LoadingTest.cpp"
#include "tests/qel/utils/MusicTest.cpp"
#include "tests/qel/utils/ToastTest.cpp"
