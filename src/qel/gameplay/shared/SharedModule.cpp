#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/battle/ReplayRegistry.h"
#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/shared/popups/AdventureConfirmPopupMediator.h"
#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"
#include "qel/gameplay/shared/popups/BoxPreviewMediator.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"
#include "qel/gameplay/shared/popups/HomePopupQueue.h"
#include "vosk/ModuleRecord.h"

// The screens that many modes share. docs/toolkit.md describes them.
extern const ModuleRecord kSharedModule =
    module("shared")
        .singletons<BattleGate, HomePopupQueue, ReplayRegistry>()
        .view<AdventureConfirmPopupMediator>("AdventureConfirmView", "asset/ui/adventure/confirm.csb")
        .view<BattleResultMediator>(BattleReport::kView, BattleResultMediator::kLayout)
        .view<BeforeAfterMediator>(BeforeAfter::kView, BeforeAfterMediator::kLayout)
        .view<BoxPreviewMediator>("boxPreviewView", "asset/ui/RewardBox.csb")
        .view<BuyTimesMediator>(BuyTimes::kView, BuyTimesMediator::kLayout)
        .view<RankListMediator>(RankBoards::kView, RankListMediator::kLayout)
        .view<RankRewardMediator>(RankRewards::kView, RankRewardMediator::kLayout)
        .view<SpStageRuleMediator>("SpStageRuleView", SpStageRuleMediator::kLayout);
