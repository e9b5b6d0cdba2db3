// Written by CMake.
#include "src/qel/gameplay/events/miniGame/view/GameEffects.cpp"
#include "src/qel/gameplay/events/miniGame/view/GamePause.cpp"
#include "src/qel/gameplay/events/miniGame/view/MiniGameMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/MiniGameScreen.cpp"
