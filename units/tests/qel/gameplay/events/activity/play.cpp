// Written by CMake.
#include "tests/qel/gameplay/events/activity/play/ContestsTest.cpp"
#include "tests/qel/gameplay/events/activity/play/LuckGamesTest.cpp"
