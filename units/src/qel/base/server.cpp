// Written by CMake.
#include "src/qel/base/server/GameServerAgent.cpp"
#include "src/qel/base/server/PushSystem.cpp"
#include "src/qel/base/server/ServerClock.cpp"
#include "src/qel/base/server/ServerModule.cpp"
#include "src/qel/base/server/Service.cpp"
#include "src/qel/base/server/WaitingHandler.cpp"
#include "src/qel/base/server/WaitingManager.cpp"
