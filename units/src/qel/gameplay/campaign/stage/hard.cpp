// Written by CMake.
#include "src/qel/gameplay/campaign/stage/hard/HardPointDetailMediator.cpp"
#include "src/qel/gameplay/campaign/stage/hard/HardStageEmbattleMediator.cpp"
#include "src/qel/gameplay/campaign/stage/hard/HardStageMapRouteWidget.cpp"
#include "src/qel/gameplay/campaign/stage/hard/HardStageModule.cpp"
#include "src/qel/gameplay/campaign/stage/hard/HardTeamPanels.cpp"
