// Written by CMake.
#include "server/features/campaign/story/StoryOperations.cpp"
