// Written by CMake.
#include "src/qel/gameplay/heroes/growth/relation/HeroRelationChatMediator.cpp"
#include "src/qel/gameplay/heroes/growth/relation/RelationShareSystem.cpp"
