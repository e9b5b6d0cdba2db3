// Written by CMake.
#include "src/qel/gameplay/contests/wof/WOFModule.cpp"
#include "src/qel/gameplay/contests/wof/controller/WOFSystem.cpp"
#include "src/qel/gameplay/contests/wof/model/WOFPVEGame.cpp"
#include "src/qel/gameplay/contests/wof/model/WOFScheduleTask.cpp"
#include "src/qel/gameplay/contests/wof/model/WOFScheduleTaskBook.cpp"
#include "src/qel/gameplay/contests/wof/model/WOFTeam.cpp"
