// Written by CMake.
#include "src/qel/battle/session/trial/SkillTrial.cpp"
#include "src/qel/battle/session/trial/TrialCast.cpp"
#include "src/qel/battle/session/trial/TrialFight.cpp"
#include "src/qel/battle/session/trial/TrialWatcher.cpp"
