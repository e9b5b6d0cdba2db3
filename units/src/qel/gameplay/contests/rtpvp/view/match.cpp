// Written by CMake.
#include "src/qel/gameplay/contests/rtpvp/view/match/LadderBanpickMediator.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/match/LadderBattleSceneMediator.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/match/LadderEmbattleMediator.cpp"
#include "src/qel/gameplay/contests/rtpvp/view/match/LadderMatchMediator.cpp"
