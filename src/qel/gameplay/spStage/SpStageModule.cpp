/*
 * Registers the special stages with the module system: SpStageSystem is started, receives the
 * player's "player.spStages" data and hears four resets, while two views are bound to their
 * layouts.
 */
#include "qel/gameplay/reset/ResetId.h"
#include "qel/gameplay/spStage/controller/SpStageSystem.h"
#include "qel/gameplay/spStage/service/SpStageService.h"
#include "qel/gameplay/spStage/view/SpStageMediator.h"
#include "qel/gameplay/spStage/view/SpStageShowHeroMediator.h"
#include "vosk/ModuleRecord.h"

// The link "StageSp_System" stands directly after the view it opens, so keep the two together when
// adding views.
extern const ModuleRecord kSpStageModule =
    module("spStage")
        .started<SpStageSystem>()
        .playerParts<SpStageSystem>({"player.spStages"})
        .resets<SpStageSystem>({ResetId::kGoldStageReset, ResetId::kExpStageReset, ResetId::kFoodStageReset,
                                ResetId::kSpStageChallengeTime})
        .classes<SpStageService>()
        .view<SpStageMediator>("SpStageView", "asset/ui/spStage/main.csb")
        .linked("StageSp_System")
        .view<SpStageShowHeroMediator>("SpStageShowHeroView", "asset/ui/spStage/heroes.csb");
