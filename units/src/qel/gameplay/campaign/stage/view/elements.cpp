// Written by CMake.
#include "src/qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/elements/StageAnswerTipMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/elements/StageBoxMarioWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/elements/StageBoxRunWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/elements/StageBoxTimesWidget.cpp"
#include "src/qel/gameplay/campaign/stage/view/elements/StagePointBoxMediator.cpp"
