// Written by CMake.
#include "src/qel/gameplay/heroes/hero/view/tabs/EatItemWidget.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/HeroRiseTab.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/HeroShowMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/StrengthenEvolutionMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/StrengthenLevelMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/StrengthenSkillMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/StrengthenStarMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/tabs/StrengthenVelarMediator.cpp"
