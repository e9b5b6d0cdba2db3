/*
 * Declares the "toolkit" module as part of "__startup__": its singletons, the services that start
 * with it, and the popups that can be opened by name with their layouts.
 */
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/ToolkitSetup.h"
#include "qel/assets/popups/AlertUseItemMediator.h"
#include "qel/assets/popups/GetRewardMediator.h"
#include "qel/assets/popups/RedeemTimesMediator.h"
#include "qel/assets/popups/SourceMediator.h"
#include "qel/assets/tips/ItemTipsMediator.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/AlertMediator.h"
#include "qel/utils/KeyBoardResponder.h"
#include "qel/utils/TouchEffectWidget.h"
#include "qel/utils/WaitingView.h"
#include "qel/utils/links/LinkResponder.h"
#include "qel/utils/toast/GamePlayToastManager.h"
#include "qel/utils/toast/ToastCenter.h"
#include "vosk/ModuleRecord.h"

// Views are found by these names as plain text, so the compiler can't notice a wrong one.
// `ui::ask` asks for "CloseNextAlertView", for example, and a new name must be changed there too.
// `PlayerFacts` is registered as the plain base class, which answers that the player owns nothing.
extern const ModuleRecord kToolkitModule =
    module("toolkit")
        .partOf("__startup__")
        .singletons<GamePlayToastManager, PlayerFacts>()
        .started<KeyBoardResponder, LinkResponder, RedPointManager, ToastCenter, ToolkitSetup, TouchEffectWidget,
                 WaitingView>()
        .view<AlertMediator>("battleAlertView", "asset/ui/Alert.csb")
        .view<AlertUseItemMediator>("AlertUseItemView", "asset/ui/AlertUseItem.csb")
        .view<CloseNextAlertMediator>("CloseNextAlertView", "asset/ui/CloseNextAlert.csb")
        .view<GetRewardMediator>("getRewardView", "asset/ui/GetRewardView.csb")
        .view<ItemTipsMediator>("ItemTipsView", "asset/ui/ItemTipsView.csb")
        .view<RedeemTimesMediator>("redeemTimesView", "asset/ui/RedeemTimesView.csb")
        .view<SourceMediator>("SourceView", "asset/ui/SourceView.csb")
        .linked();
