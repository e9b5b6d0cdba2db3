// Written by CMake.
#include "src/qel/rules/stage/AdventureRules.cpp"
#include "src/qel/rules/stage/EventPointRules.cpp"
#include "src/qel/rules/stage/StageRules.cpp"
