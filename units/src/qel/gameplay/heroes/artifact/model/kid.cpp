// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/model/kid/ArtifactKid.cpp"
#include "src/qel/gameplay/heroes/artifact/model/kid/ArtifactKidList.cpp"
#include "src/qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.cpp"
