// Written by CMake.
#include "src/qel/gameplay/events/activity/play/cat/MoneyCatActivityMediator.cpp"
