// Written by CMake.
#include "src/qel/assets/clips/AnimLoadUtils.cpp"
#include "src/qel/assets/clips/AssetPreloader.cpp"
#include "src/qel/assets/clips/CommandParser.cpp"
