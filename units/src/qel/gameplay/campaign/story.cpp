// Written by CMake.
#include "src/qel/gameplay/campaign/story/StoryMemoryModule.cpp"
#include "src/qel/gameplay/campaign/story/controller/StoryMemorySystem.cpp"
