// Written by CMake.
#include "src/qel/gameplay/trade/recruit/view/results/DrawnCardsWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/EquipmentTipsWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/LimitRecruitResultMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/RecruitEquipResultMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/RecruitHeroDiamondResultMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/RecruitHeroGoldResultMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/RecruitShowEquipmentMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/results/RecruitShowHeroMediator.cpp"
