// Written by CMake.
#include "src/qel/gameplay/campaign/stage/view/point/BasePointDetailMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/point/StageHeroPresentMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/point/StagePointDetailMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/point/StagePointRankMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/point/StageSuperWipeMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/point/StageWipeMediator.cpp"
