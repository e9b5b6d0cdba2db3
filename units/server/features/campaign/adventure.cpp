// Written by CMake.
#include "server/features/campaign/adventure/Adventure.cpp"
#include "server/features/campaign/adventure/AdventureBox.cpp"
#include "server/features/campaign/adventure/AdventureOperations.cpp"
