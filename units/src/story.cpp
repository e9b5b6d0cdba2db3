// Written by CMake.
#include "src/story/Screens.cpp"
#include "src/story/StoryAgent.cpp"
#include "src/story/StoryDirector.cpp"
#include "src/story/StoryDownloader.cpp"
#include "src/story/StoryModule.cpp"
