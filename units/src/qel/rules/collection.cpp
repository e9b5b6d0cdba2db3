// Written by CMake.
#include "src/qel/rules/collection/CollectRules.cpp"
#include "src/qel/rules/collection/FavorProgress.cpp"
