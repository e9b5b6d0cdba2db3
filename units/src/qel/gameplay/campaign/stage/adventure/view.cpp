// Written by CMake.
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventureBottomBar.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventureCallShow.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventureLook.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventurePointStrip.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventureSkirmishWidget.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/view/AdventureStageMapWidget.cpp"
