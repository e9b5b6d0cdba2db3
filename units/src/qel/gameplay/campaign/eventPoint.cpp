// Written by CMake.
#include "src/qel/gameplay/campaign/eventPoint/EventPointModule.cpp"
#include "src/qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.cpp"
#include "src/qel/gameplay/campaign/eventPoint/controller/LuckBagSystem.cpp"
#include "src/qel/gameplay/campaign/eventPoint/model/BaseEventPoint.cpp"
