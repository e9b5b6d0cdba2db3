// Written by CMake.
#include "src/qel/gameplay/shared/popups/AttrLines.cpp"
#include "src/qel/gameplay/shared/popups/BeforeAfterMediator.cpp"
#include "src/qel/gameplay/shared/popups/BuyTimesMediator.cpp"
#include "src/qel/gameplay/shared/popups/ChangeRows.cpp"
#include "src/qel/gameplay/shared/popups/SpStageRuleMediator.cpp"
