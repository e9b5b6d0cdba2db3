// Written by CMake.
#include "tests/qel/gameplay/trade/recruit/DrawRulesTest.cpp"
#include "tests/qel/gameplay/trade/recruit/RecruitEventsTest.cpp"
#include "tests/qel/gameplay/trade/recruit/RecruitPagesTest.cpp"
