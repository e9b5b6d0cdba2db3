// Written by CMake.
#include "src/qel/gameplay/heroes/growth/refine/RefineSystem.cpp"
#include "src/qel/gameplay/heroes/growth/refine/RefineTab.cpp"
