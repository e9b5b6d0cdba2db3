// Written by CMake.
#include "src/qel/gameplay/trade/recruit/view/pages/HeroBoxActivityMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/pages/LimitHeroUpMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/pages/RecruitEquipMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/pages/RecruitHeroMainMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/pages/RecruitHeroNormalMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/pages/RecruitPage.cpp"
