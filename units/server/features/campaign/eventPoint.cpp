// Written by CMake.
#include "server/features/campaign/eventPoint/EventPointOperations.cpp"
