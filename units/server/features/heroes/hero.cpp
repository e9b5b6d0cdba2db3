// Written by CMake.
#include "server/features/heroes/hero/HeroOperations.cpp"
#include "server/features/heroes/hero/HeroShareOperations.cpp"
#include "server/features/heroes/hero/Heroes.cpp"
#include "server/features/heroes/hero/SkillOperations.cpp"
