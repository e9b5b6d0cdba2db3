// Written by CMake.
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightApplyMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightFinalMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightFristMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightMainMatchMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightMyMatchMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightReportMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvFightShowMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.cpp"
