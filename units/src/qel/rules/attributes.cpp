// Written by CMake.
#include "src/qel/rules/attributes/AttrFactor.cpp"
#include "src/qel/rules/attributes/HeroAttributeType.cpp"
#include "src/qel/rules/attributes/HeroCombatFormula.cpp"
