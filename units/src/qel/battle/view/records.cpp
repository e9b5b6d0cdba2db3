// Written by CMake.
#include "src/qel/battle/view/records/BattleInterpreter.cpp"
#include "src/qel/battle/view/records/EnvironmentTLInterpreter.cpp"
#include "src/qel/battle/view/records/MainTLInterpreter.cpp"
#include "src/qel/battle/view/records/PlayerTLInterpreter.cpp"
#include "src/qel/battle/view/records/TLInterpreter.cpp"
#include "src/qel/battle/view/records/UnitTLInterpreter.cpp"
