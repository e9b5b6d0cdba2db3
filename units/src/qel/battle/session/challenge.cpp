// Written by CMake.
#include "src/qel/battle/session/challenge/ChallengePoint.cpp"
#include "src/qel/battle/session/challenge/EquipRobotFighterBuilder.cpp"
#include "src/qel/battle/session/challenge/ScaledBattleSessions.cpp"
#include "src/qel/battle/session/challenge/SecretBattleSession.cpp"
#include "src/qel/battle/session/challenge/SecretStageRobotFighterBuilder.cpp"
#include "src/qel/battle/session/challenge/TrainingBattleSession.cpp"
