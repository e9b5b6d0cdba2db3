// Written by CMake.
#include "src/qel/gameplay/trade/recruit/view/parts/DrawButtonsWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/parts/LimitUpHeroWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/parts/PosterWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/parts/RecruitCard.cpp"
#include "src/qel/gameplay/trade/recruit/view/parts/RecruitHeroBatchWidget.cpp"
#include "src/qel/gameplay/trade/recruit/view/parts/RecruitLook.cpp"
