// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/model/artifact/ArtifactList.cpp"
#include "src/qel/gameplay/heroes/artifact/model/artifact/ArtifactPoint.cpp"
#include "src/qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.cpp"
#include "src/qel/gameplay/heroes/artifact/model/artifact/ArtifactStageReward.cpp"
#include "src/qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.cpp"
