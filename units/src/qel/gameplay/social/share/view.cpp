// Written by CMake.
#include "src/qel/gameplay/social/share/view/GetRewardShareMediator.cpp"
#include "src/qel/gameplay/social/share/view/ShareMeidator.cpp"
