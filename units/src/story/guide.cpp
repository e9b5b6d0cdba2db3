// Written by CMake.
#include "src/story/guide/ClickAction.cpp"
#include "src/story/guide/GuideAction.cpp"
#include "src/story/guide/GuideAgent.cpp"
#include "src/story/guide/GuideLinks.cpp"
#include "src/story/guide/GuideWidget.cpp"
#include "src/story/guide/WaitAction.cpp"
