// Written by CMake.
#include "src/qel/gameplay/social/rank/RankModule.cpp"
#include "src/qel/gameplay/social/rank/controller/RankSystem.cpp"
#include "src/qel/gameplay/social/rank/model/BaseRankRecord.cpp"
#include "src/qel/gameplay/social/rank/model/RankConfig.cpp"
#include "src/qel/gameplay/social/rank/model/RankList.cpp"
#include "src/qel/gameplay/social/rank/model/RankModel.cpp"
#include "src/qel/gameplay/social/rank/model/SchoolRankRewardRecord.cpp"
