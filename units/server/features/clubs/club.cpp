// Written by CMake.
#include "server/features/clubs/club/ClubAnswers.cpp"
#include "server/features/clubs/club/ClubOperations.cpp"
#include "server/features/clubs/club/ClubPoints.cpp"
#include "server/features/clubs/club/ClubWords.cpp"
#include "server/features/clubs/club/Clubs.cpp"
#include "server/features/clubs/club/DonationOperations.cpp"
