// Written by CMake.
#include "tests/host/AppTest.cpp"
#include "tests/host/DownloadTest.cpp"
