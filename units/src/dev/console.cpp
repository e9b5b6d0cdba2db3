// Written by CMake.
#include "src/dev/console/DebugBox.cpp"
#include "src/dev/console/DebugSheet.cpp"
#include "src/dev/console/DistanceRuler.cpp"
