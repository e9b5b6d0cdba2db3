// Written by CMake.
#include "src/qel/base/config/ConfigReader.cpp"
#include "src/qel/base/config/GameConfigs.cpp"
#include "src/qel/base/config/GameLogs.cpp"
