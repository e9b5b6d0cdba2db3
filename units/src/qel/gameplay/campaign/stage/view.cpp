// Written by CMake.
#include "src/qel/gameplay/campaign/stage/view/FirstFightMediator.cpp"
#include "src/qel/gameplay/campaign/stage/view/StageEmbattle.cpp"
