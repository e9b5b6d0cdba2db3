// Written by CMake.
#include "server/features/clubs/clubWar/ClubWar.cpp"
#include "server/features/clubs/clubWar/ClubWarCourseOperations.cpp"
#include "server/features/clubs/clubWar/ClubWarOperations.cpp"
#include "server/features/clubs/clubWar/WarFights.cpp"
#include "server/features/clubs/clubWar/WarNews.cpp"
#include "server/features/clubs/clubWar/WarTownsfolk.cpp"
#include "server/features/clubs/clubWar/WarVisit.cpp"
