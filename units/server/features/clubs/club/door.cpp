// Written by CMake.
#include "server/features/clubs/club/door/ClubDoor.cpp"
#include "server/features/clubs/club/door/JoiningOperations.cpp"
#include "server/features/clubs/club/door/RecruitingOperations.cpp"
