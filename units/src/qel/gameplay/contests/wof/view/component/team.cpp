// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/component/team/WOFTeamFighterWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/team/WOFTeamListWidget.cpp"
