// Written by CMake.
#include "src/qel/gameplay/campaign/stage/adventure/AdventureModule.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/AdventureStage.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/AdventureStagePoint.cpp"
