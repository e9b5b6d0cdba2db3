// Written by CMake.
#include "src/qel/battle/view/souls/BattleGuessSoulCell.cpp"
#include "src/qel/battle/view/souls/BattleGuessSoulIcon.cpp"
#include "src/qel/battle/view/souls/BattleGuessSoulWidget.cpp"
