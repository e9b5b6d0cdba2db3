// Written by CMake.
#include "src/qel/battle/view/training/BattleTrainingLayer.cpp"
