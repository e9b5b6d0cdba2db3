// Written by CMake.
#include "tests/story/StoryDownloadTest.cpp"
#include "tests/story/StoryPlayTest.cpp"
#include "tests/story/StoryReaderTest.cpp"
