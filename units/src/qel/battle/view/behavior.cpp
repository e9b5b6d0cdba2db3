// Written by CMake.
#include "src/qel/battle/view/behavior/BattleBehaviorNodes.cpp"
#include "src/qel/battle/view/behavior/BehaviorNode.cpp"
#include "src/qel/battle/view/behavior/BehaviorNodeFactory.cpp"
#include "src/qel/battle/view/behavior/BehaviorNodes.cpp"
