// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/album/ArtifactLogMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/album/PhotoAttributes.cpp"
#include "src/qel/gameplay/heroes/artifact/view/album/QueenPhotoPopupMediator.cpp"
