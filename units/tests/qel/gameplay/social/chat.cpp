// Written by CMake.
#include "tests/qel/gameplay/social/chat/ChatTest.cpp"
