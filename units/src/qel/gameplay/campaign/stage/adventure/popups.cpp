// Written by CMake.
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventureBoxMediator.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventureCallPeopleMediator.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventureConfirmPopupMediator.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventureFastRewardPopupMediator.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventurePurchaseMediator.cpp"
#include "src/qel/gameplay/campaign/stage/adventure/popups/AdventureStartMediator.cpp"
