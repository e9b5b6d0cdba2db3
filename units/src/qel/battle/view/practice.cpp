// Written by CMake.
#include "src/qel/battle/view/practice/BattleConditionWidget.cpp"
#include "src/qel/battle/view/practice/PracticeBattleMainMediator.cpp"
