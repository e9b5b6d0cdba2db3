// Written by CMake.
#include "src/qel/gameplay/social/rank/view/RankCell.cpp"
#include "src/qel/gameplay/social/rank/view/RankMainMediator.cpp"
#include "src/qel/gameplay/social/rank/view/RankScreenMediator.cpp"
#include "src/qel/gameplay/social/rank/view/SchoolRankMediator.cpp"
#include "src/qel/gameplay/social/rank/view/SchoolRankRewardMediator.cpp"
