// Written by CMake.
#include "src/story/script/ArgumentReader.cpp"
#include "src/story/script/Sandbox.cpp"
#include "src/story/script/StoryFiles.cpp"
#include "src/story/script/StoryForms.cpp"
#include "src/story/script/StoryLines.cpp"
#include "src/story/script/StoryReader.cpp"
#include "src/story/script/Vocabulary.cpp"
