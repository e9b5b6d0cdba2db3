// Written by CMake.
#include "src/qel/gameplay/campaign/stage/view/page/DiamondRingWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/page/EliteStageMapRouteWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/page/StageMapPage.cpp"
#include "src/qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/page/StagePointWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/page/StageRoad.cpp"
