// Written by CMake.
#include "src/qel/assets/popups/AlertUseItemMediator.cpp"
#include "src/qel/assets/popups/BaseRewardBoxMediator.cpp"
#include "src/qel/assets/popups/GetRewardMediator.cpp"
#include "src/qel/assets/popups/RedeemTimesMediator.cpp"
#include "src/qel/assets/popups/SourceMediator.cpp"
