// Written by CMake.
#include "tests/dev/BadStartTest.cpp"
#include "tests/dev/ConsoleTest.cpp"
#include "tests/dev/GalleryTest.cpp"
