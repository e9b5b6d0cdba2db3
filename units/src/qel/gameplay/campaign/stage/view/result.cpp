// Written by CMake.
#include "src/qel/gameplay/campaign/stage/view/result/NewStageLoseMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/result/StageRecordResultMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/result/StageWinMediator.cpp"
