// Written by CMake.
#include "src/qel/gameplay/events/miniGame/MiniGameConfig.cpp"
#include "src/qel/gameplay/events/miniGame/MiniGameModule.cpp"
#include "src/qel/gameplay/events/miniGame/controller/MiniGameSystem.cpp"
#include "src/qel/gameplay/events/miniGame/controller/PlaneWarSystem.cpp"
#include "src/qel/gameplay/events/miniGame/model/DeepSeaDive.cpp"
#include "src/qel/gameplay/events/miniGame/model/MiniGameActivity.cpp"
