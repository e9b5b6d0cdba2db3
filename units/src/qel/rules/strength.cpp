// Written by CMake.
#include "src/qel/rules/strength/Grants.cpp"
#include "src/qel/rules/strength/HeroFighter.cpp"
#include "src/qel/rules/strength/HeroStrength.cpp"
#include "src/qel/rules/strength/Strength.cpp"
#include "src/qel/rules/strength/StrengthSource.cpp"
