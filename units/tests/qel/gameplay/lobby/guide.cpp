// Written by CMake.
#include "tests/qel/gameplay/lobby/guide/GraphicTutorialsTest.cpp"
#include "tests/qel/gameplay/lobby/guide/GuideTest.cpp"
