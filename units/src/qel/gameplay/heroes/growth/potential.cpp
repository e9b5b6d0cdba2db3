// Written by CMake.
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialBreakPreviewMediator.cpp"
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialBreakSuccMediator.cpp"
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialList.cpp"
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialStartWidget.cpp"
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialSystem.cpp"
#include "src/qel/gameplay/heroes/growth/potential/HeroPotentialTaskList.cpp"
#include "src/qel/gameplay/heroes/growth/potential/PotentialTab.cpp"
