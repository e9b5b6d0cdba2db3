// Written by CMake.
#include "src/qel/battle/core/modes/DualPlayerLogic.cpp"
#include "src/qel/battle/core/modes/PreemptiveLogic.cpp"
#include "src/qel/battle/core/modes/TurnBasedLogic.cpp"
