// Written by CMake.
#include "src/qel/gameplay/trade/recruit/RecruitModule.cpp"
#include "src/qel/gameplay/trade/recruit/controller/RecruitRedPoints.cpp"
#include "src/qel/gameplay/trade/recruit/controller/RecruitSystem.cpp"
#include "src/qel/gameplay/trade/recruit/controller/SignetDrawSystem.cpp"
#include "src/qel/gameplay/trade/recruit/model/DrawnReward.cpp"
#include "src/qel/gameplay/trade/recruit/model/RecruitPool.cpp"
#include "src/qel/gameplay/trade/recruit/model/RecruitPoolManager.cpp"
