// Written by CMake.
#include "src/qel/gameplay/heroes/growth/soul/HeroSoulMediator.cpp"
