// Written by CMake.
#include "src/qel/rules/teamGrowth/HeritageRules.cpp"
#include "src/qel/rules/teamGrowth/ImprintRules.cpp"
#include "src/qel/rules/teamGrowth/LeagueRules.cpp"
#include "src/qel/rules/teamGrowth/SectRules.cpp"
