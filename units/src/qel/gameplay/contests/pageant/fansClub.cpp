// Written by CMake.
#include "src/qel/gameplay/contests/pageant/fansClub/BeautyFansClub.cpp"
#include "src/qel/gameplay/contests/pageant/fansClub/BeautyFansClubAddFansMediator.cpp"
#include "src/qel/gameplay/contests/pageant/fansClub/BeautyFansClubInfoShowMediator.cpp"
#include "src/qel/gameplay/contests/pageant/fansClub/BeautyFansClubList.cpp"
#include "src/qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.cpp"
