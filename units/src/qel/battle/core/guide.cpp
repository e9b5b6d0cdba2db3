// Written by CMake.
#include "src/qel/battle/core/guide/BattleTrainingCourse.cpp"
#include "src/qel/battle/core/guide/BattleTrainingStep.cpp"
#include "src/qel/battle/core/guide/GuideBattleBuilder.cpp"
#include "src/qel/battle/core/guide/GuideBattleLogic.cpp"
