// Written by CMake.
#include "src/qel/gameplay/contests/tournament/view/popups/ZyvFightBattleResultMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/popups/ZyvFightNoHeroMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/popups/ZyvFightOnekeyMediator.cpp"
#include "src/qel/gameplay/contests/tournament/view/popups/ZyvPlayInfoMediator.cpp"
