// Written by CMake.
#include "src/qel/gameplay/events/monthSignIn/view/MonthSignInMediator.cpp"
#include "src/qel/gameplay/events/monthSignIn/view/MonthSignInPopups.cpp"
