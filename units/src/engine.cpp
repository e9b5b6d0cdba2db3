// Written by CMake.
#include "src/engine/Geometry.cpp"
