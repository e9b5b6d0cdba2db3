#include "qel/assets/PlayerFacts.h"
#include "qel/assets/ToolkitSetup.h"
#include "qel/assets/tips/ItemTipsMediator.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/utils/KeyBoardResponder.h"
#include "qel/utils/WaitingView.h"
#include "qel/utils/toast/GamePlayToastManager.h"
#include "qel/utils/toast/ToastCenter.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kToolkitModule = module("toolkit")
    .partOf("__startup__")
    .singletons<GamePlayToastManager, PlayerFacts>()
    .started<KeyBoardResponder, RedPointManager, ToastCenter, ToolkitSetup, WaitingView>()
    .view<ItemTipsMediator>("ItemTipsView", "asset/ui/ItemTipsView.csb");
