// Written by CMake.
#include "src/qel/gameplay/heroes/growth/reborn/HeroRebornHeroListMediator.cpp"
#include "src/qel/gameplay/heroes/growth/reborn/HeroRebornMediator.cpp"
#include "src/qel/gameplay/heroes/growth/reborn/HeroRebornResourceTipMediator.cpp"
#include "src/qel/gameplay/heroes/growth/reborn/RebornSystem.cpp"
