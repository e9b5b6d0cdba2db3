// Written by CMake.
#include "src/qel/gameplay/campaign/eventPoint/view/DescRewardMediator.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/EventPointLayer.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/EventPointWidget.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/EventPointsGetBuffMediator.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/FlowerpotWidget.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/LuckBagTipMediator.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/SorveluEventPopMediator.cpp"
#include "src/qel/gameplay/campaign/eventPoint/view/SorveluEventWidget.cpp"
