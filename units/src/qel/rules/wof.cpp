// Written by CMake.
#include "src/qel/rules/wof/WOFAtlas.cpp"
#include "src/qel/rules/wof/WOFCell.cpp"
#include "src/qel/rules/wof/WOFRules.cpp"
