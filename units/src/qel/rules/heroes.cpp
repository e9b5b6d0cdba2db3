// Written by CMake.
#include "src/qel/rules/heroes/HeroGrowth.cpp"
#include "src/qel/rules/heroes/HeroPrototype.cpp"
#include "src/qel/rules/heroes/HeroRaises.cpp"
#include "src/qel/rules/heroes/ListedHeroes.cpp"
#include "src/qel/rules/heroes/RelationRules.cpp"
#include "src/qel/rules/heroes/SkillRules.cpp"
#include "src/qel/rules/heroes/TeamRules.cpp"
