// Written by CMake.
#include "src/qel/gameplay/shared/boards/RankListMediator.cpp"
#include "src/qel/gameplay/shared/boards/RankListWidget.cpp"
#include "src/qel/gameplay/shared/boards/RankRewardWidget.cpp"
#include "src/qel/gameplay/shared/boards/RankRow.cpp"
