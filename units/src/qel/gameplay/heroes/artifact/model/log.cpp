// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/model/log/ArtifactLog.cpp"
