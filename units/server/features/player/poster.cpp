// Written by CMake.
#include "server/features/player/poster/LoginPosterOperations.cpp"
