// Written by CMake.
#include "src/qel/gameplay/heroes/hero/view/strengthen/HeroGuideConditions.cpp"
#include "src/qel/gameplay/heroes/hero/view/strengthen/StrengthenHeroList.cpp"
#include "src/qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.cpp"
#include "src/qel/gameplay/heroes/hero/view/strengthen/StrengthenUpSuccMediator.cpp"
