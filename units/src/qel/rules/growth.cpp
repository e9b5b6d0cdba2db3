// Written by CMake.
#include "src/qel/rules/growth/PosterRules.cpp"
#include "src/qel/rules/growth/PotentialRules.cpp"
#include "src/qel/rules/growth/Rebirth.cpp"
#include "src/qel/rules/growth/RefineRules.cpp"
#include "src/qel/rules/growth/SoulRules.cpp"
#include "src/qel/rules/growth/StudyGroupRules.cpp"
