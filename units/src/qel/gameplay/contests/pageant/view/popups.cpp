// Written by CMake.
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantBuyPresentMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantDailyRewardMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantFansRankPopup.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantMedalRewardMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantRankRewardPopup.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantRuleMediator.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantScoreRewardPopup.cpp"
#include "src/qel/gameplay/contests/pageant/view/popups/BeautyPageantThroneLeftRewardMediator.cpp"
