// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/ClubEmblemWidget.cpp"
#include "src/qel/gameplay/clubs/club/view/ClubLook.cpp"
#include "src/qel/gameplay/clubs/club/view/ClubPageMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/ClubRoomMediator.cpp"
