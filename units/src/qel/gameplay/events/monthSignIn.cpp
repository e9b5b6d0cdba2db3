// Written by CMake.
#include "src/qel/gameplay/events/monthSignIn/MonthSignInModule.cpp"
#include "src/qel/gameplay/events/monthSignIn/controller/MonthSignInSystem.cpp"
#include "src/qel/gameplay/events/monthSignIn/model/MonthSignIn.cpp"
