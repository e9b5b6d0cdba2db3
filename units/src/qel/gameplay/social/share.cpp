// Written by CMake.
#include "src/qel/gameplay/social/share/ShareModule.cpp"
#include "src/qel/gameplay/social/share/controller/ShareSystem.cpp"
