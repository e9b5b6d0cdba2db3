// Written by CMake.
#include "src/qel/gameplay/heroes/heritage/HeritageModule.cpp"
#include "src/qel/gameplay/heroes/heritage/controller/HeritageSystem.cpp"
#include "src/qel/gameplay/heroes/heritage/model/HeritageHall.cpp"
#include "src/qel/gameplay/heroes/heritage/model/HeritageHallList.cpp"
#include "src/qel/gameplay/heroes/heritage/model/HeritageHallSkill.cpp"
#include "src/qel/gameplay/heroes/heritage/model/HeritageHeroGroup.cpp"
#include "src/qel/gameplay/heroes/heritage/model/HeritageSlot.cpp"
