// Written by CMake.
#include "src/qel/gameplay/events/activity/play/stage/StageActEmbattleMediator.cpp"
#include "src/qel/gameplay/events/activity/play/stage/StageActivityMap.cpp"
#include "src/qel/gameplay/events/activity/play/stage/StageActivityMediator.cpp"
#include "src/qel/gameplay/events/activity/play/stage/StageActivityPopups.cpp"
#include "src/qel/gameplay/events/activity/play/stage/StageActivitySystem.cpp"
#include "src/qel/gameplay/events/activity/play/stage/StageActivityWipeMediator.cpp"
