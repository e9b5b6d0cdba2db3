// Written by CMake.
#include "src/qel/base/systems/Conditionkeeper.cpp"
#include "src/qel/base/systems/PlayerDataParts.cpp"
#include "src/qel/base/systems/RewardSystem.cpp"
#include "src/qel/base/systems/StatisticSystem.cpp"
#include "src/qel/base/systems/SystemKeeper.cpp"
#include "src/qel/base/systems/SystemsModule.cpp"
