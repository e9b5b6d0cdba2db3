// Written by CMake.
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitCharacterWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitFormationMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroSkillWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitPrizeWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/LimitRecruitRuleMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/prize/PrizeLimitRecruitMediator.cpp"
