// Written by CMake.
#include "src/qel/rules/artifact/ArtifactGrowth.cpp"
#include "src/qel/rules/artifact/ArtifactKidSlot.cpp"
#include "src/qel/rules/artifact/KidRules.cpp"
