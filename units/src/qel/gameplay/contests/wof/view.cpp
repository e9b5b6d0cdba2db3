// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/WOFBattleReportMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/WOFSingleMainMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/WOFSingleMainTaps.cpp"
#include "src/qel/gameplay/contests/wof/view/WOFTexts.cpp"
