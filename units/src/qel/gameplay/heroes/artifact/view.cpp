// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/ArtifactEntranceMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/ArtifactHaremMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/ArtifactListMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/ArtifactParts.cpp"
#include "src/qel/gameplay/heroes/artifact/view/HeroArtifactUpShowWidget.cpp"
