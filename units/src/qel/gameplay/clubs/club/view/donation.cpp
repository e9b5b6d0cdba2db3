// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/donation/ClubDonationMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/donation/ClubTechnologyMediator.cpp"
