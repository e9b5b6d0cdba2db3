/*
 * Registers the adventure with the framework: `AdventureSystem` as its controller, and the four
 * popups with the names that open them and their layouts.
 */
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureBoxMediator.h"
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureCallPeopleMediator.h"
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureFastRewardPopupMediator.h"
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureStartMediator.h"
#include "vosk/ModuleRecord.h"

// `player.saStages` is the only player data bound here; `AdventureSystem` receives it in
// `syncLogin` and `syncDiff` and hands it on to `AdventureStage::sync`.
extern const ModuleRecord kAdventureModule =
    module("adventure")
        .singletons<AdventureSystem>()
        .playerParts<AdventureSystem>({"player.saStages"})
        .view<AdventureStartMediator>("adventureStartView", "asset/ui/adventure/start.csb")
        .view<AdventureBoxMediator>("adventureBoxView", "asset/ui/adventure/box.csb")
        .view<AdventureCallPeopleMediator>("adventureCallPeopleView", "asset/ui/adventure/call.csb")
        .view<AdventureFastRewardPopupMediator>("adventureFastRewardView", "asset/ui/adventure/fast_reward.csb");
