// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/tour/ArtifactTourEventMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tour/ArtifactTourMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tour/ArtifactTourPowerUpMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tour/TourTelling.cpp"
