// Written by CMake.
#include "src/qel/gameplay/events/miniGame/view/small/BuyDeepSeaTimesMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/small/FlappyBirdHomeMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/small/FlappyBirdMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/small/JumpClubMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/small/JumpRewardTipMediator.cpp"
#include "src/qel/gameplay/events/miniGame/view/small/ProposalMediator.cpp"
