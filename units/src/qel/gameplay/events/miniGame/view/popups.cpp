// Written by CMake.
#include "src/qel/gameplay/events/miniGame/view/popups/BuyPlayMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/popups/MiniGameResultMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/popups/PlaneWarRewardListTipMediator.cpp"
