/*
 * Registers the module "spStage": the system, which is handed the player's "spStages" part and
 * four reset ids, its service, and two views with their layouts. "SpStageView" must keep its name,
 * since the system links, opens and returns to the screen by it.
 */
#include "qel/gameplay/challenges/spStage/controller/SpStageSystem.h"
#include "qel/gameplay/challenges/spStage/service/SpStageService.h"
#include "qel/gameplay/challenges/spStage/view/SpStageMediator.h"
#include "qel/gameplay/challenges/spStage/view/SpStageShowHeroMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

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
