// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/team/WOFChangeTeamMembersMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/team/WOFCureMembersAtOnceMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/team/WOFCureTeamMembersMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/team/WOFTeamMediator.cpp"
