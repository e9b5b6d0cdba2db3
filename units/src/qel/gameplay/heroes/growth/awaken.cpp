// Written by CMake.
#include "src/qel/gameplay/heroes/growth/awaken/AwakenSystem.cpp"
#include "src/qel/gameplay/heroes/growth/awaken/HeroAwakenMediator.cpp"
