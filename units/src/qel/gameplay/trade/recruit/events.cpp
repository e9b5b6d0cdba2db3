// Written by CMake.
#include "src/qel/gameplay/trade/recruit/events/LimitHeroUpActivity.cpp"
#include "src/qel/gameplay/trade/recruit/events/PrizeRecruitActivity.cpp"
#include "src/qel/gameplay/trade/recruit/events/RecruitActivity.cpp"
