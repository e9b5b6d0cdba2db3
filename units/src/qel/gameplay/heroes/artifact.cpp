// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/ArtifactModule.cpp"
#include "src/qel/gameplay/heroes/artifact/controller/ArtifactLook.cpp"
#include "src/qel/gameplay/heroes/artifact/controller/ArtifactSystem.cpp"
#include "src/qel/gameplay/heroes/artifact/controller/ArtifactSystemAlbums.cpp"
#include "src/qel/gameplay/heroes/artifact/controller/ArtifactSystemKids.cpp"
