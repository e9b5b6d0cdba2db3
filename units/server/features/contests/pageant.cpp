// Written by CMake.
#include "server/features/contests/pageant/BeautyGuideOperations.cpp"
#include "server/features/contests/pageant/FansClubOperations.cpp"
#include "server/features/contests/pageant/PageantOperations.cpp"
#include "server/features/contests/pageant/PageantSeason.cpp"
#include "server/features/contests/pageant/PageantThrone.cpp"
