// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidChooseMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidEngageSuccessMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidNameMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidRetakeMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidWishMediator.cpp"
