// Written by CMake.
#include "server/features/events/monthSignIn/SignInOperations.cpp"
