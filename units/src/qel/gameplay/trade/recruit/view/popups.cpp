// Written by CMake.
#include "src/qel/gameplay/trade/recruit/view/popups/LimitHeroBoxMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/popups/RatePopups.cpp"
#include "src/qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxDetailMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/popups/RecruitHeroPreviewMediator.cpp"
#include "src/qel/gameplay/trade/recruit/view/popups/RecruitHeroTipMediator.cpp"
