// Written by CMake.
#include "src/qel/launch/LaunchModule.cpp"
