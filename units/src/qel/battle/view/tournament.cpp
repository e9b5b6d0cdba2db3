// Written by CMake.
#include "src/qel/battle/view/tournament/ZYVBattleMediator.cpp"
#include "src/qel/battle/view/tournament/ZYVTeamInfoWidget.cpp"
