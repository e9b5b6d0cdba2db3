// Written by CMake.
#include "src/qel/gameplay/events/activity/play/betting/BattleGuessActivity.cpp"
#include "src/qel/gameplay/events/activity/play/betting/BattleGuessMainMediator.cpp"
#include "src/qel/gameplay/events/activity/play/betting/BattleGuessRecord.cpp"
#include "src/qel/gameplay/events/activity/play/betting/BattleGuessRewardMediator.cpp"
