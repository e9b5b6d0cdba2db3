// Written by CMake.
#include "server/features/clubs/club/training/ClubTraining.cpp"
#include "server/features/clubs/club/training/TrainingOperations.cpp"
