// Written by CMake.
#include "src/qel/gameplay/heroes/heritage/view/team/HeritageIconInfoWidget.cpp"
#include "src/qel/gameplay/heroes/heritage/view/team/HeritageTeamActiveTipMediator.cpp"
