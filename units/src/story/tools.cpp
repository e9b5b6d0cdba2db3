// Written by CMake.
#include "src/story/tools/StoryCheck.cpp"
#include "src/story/tools/StoryCount.cpp"
#include "src/story/tools/StoryReading.cpp"
