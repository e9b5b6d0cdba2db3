// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/popups/WOFAreaUnlockSelectMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/popups/WOFCreateFortMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/popups/WOFPowerDetailMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/popups/WOFStartOffConfirmMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/popups/WOFTechsListMediator.cpp"
#include "src/qel/gameplay/contests/wof/view/popups/WOFUpTechGradeMediator.cpp"
