// Written by CMake.
#include "tests/qel/gameplay/events/activity/rewards/CarnivalAndMedalTest.cpp"
#include "tests/qel/gameplay/events/activity/rewards/EverydayEventsTest.cpp"
#include "tests/qel/gameplay/events/activity/rewards/FestiveEventsTest.cpp"
