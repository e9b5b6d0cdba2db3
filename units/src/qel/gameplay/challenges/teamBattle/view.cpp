// Written by CMake.
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattleCollectMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattleDifficultyMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattleEmbattleMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattleMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattlePageMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamBattlePrepareMediator.cpp"
#include "src/qel/gameplay/challenges/teamBattle/view/TeamRuleWidget.cpp"
