// Written by CMake.
#include "src/qel/gameplay/clubs/battleChessPvp/view/match/BattleChessPvpFightMediator.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/match/MatchClashWidget.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/match/MatchHandWidget.cpp"
#include "src/qel/gameplay/clubs/battleChessPvp/view/match/MatchShopWidget.cpp"
