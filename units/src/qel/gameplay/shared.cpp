// Written by CMake.
#include "src/qel/gameplay/shared/SharedModule.cpp"
