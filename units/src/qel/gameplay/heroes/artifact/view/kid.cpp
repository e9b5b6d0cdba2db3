// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidCardWidget.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidDetailWidget.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidRowWidget.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidSkillWidget.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kid/ArtifactKidWidgets.cpp"
