// Written by CMake.
#include "src/qel/gameplay/heroes/hero/model/relation/HeroRelationList.cpp"
#include "src/qel/gameplay/heroes/hero/model/relation/Relation.cpp"
