// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/entry/ClubApplyMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/entry/ClubInfoTipMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/entry/ClubMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/entry/ClubSceneMediator.cpp"
