// Written by CMake.
#include "src/engine/stage/display/DisplayWatch.cpp"
