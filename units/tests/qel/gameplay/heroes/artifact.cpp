// Written by CMake.
#include "tests/qel/gameplay/heroes/artifact/ArtifactModelTest.cpp"
#include "tests/qel/gameplay/heroes/artifact/ArtifactTest.cpp"
#include "tests/qel/gameplay/heroes/artifact/NurseryTest.cpp"
