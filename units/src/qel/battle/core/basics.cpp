// Written by CMake.
#include "src/qel/battle/core/basics/BattleTimer.cpp"
#include "src/qel/battle/core/basics/BattleTypes.cpp"
#include "src/qel/battle/core/basics/Name.cpp"
#include "src/qel/battle/core/basics/StateVisitor.cpp"
