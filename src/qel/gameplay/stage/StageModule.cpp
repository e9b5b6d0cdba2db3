/*
 * Declares what the main-line stages bring to the game: StageSystem with its player data, resets
 * and start after login, the battle and service classes, and the views for the list, the results
 * and the first fight.
 */
#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/reset/ResetId.h"
#include "qel/gameplay/stage/controller/StageSystem.h"
#include "qel/gameplay/stage/service/StageService.h"
#include "qel/gameplay/stage/view/FirstFightMediator.h"
#include "qel/gameplay/stage/view/StageListMediator.h"
#include "qel/gameplay/stage/view/result/NewStageLoseMediator.h"
#include "qel/gameplay/stage/view/result/StageRecordResultMediator.h"
#include "qel/gameplay/stage/view/result/StageWinMediator.h"
#include "vosk/ModuleRecord.h"

// Calls without a type of their own, inTurn and linked, follow the entry they refine, so their
// place in the chain matters. NewStageLoseView takes its layout from BattleResultMediator, so a
// change to that constant reaches this view too.
extern const ModuleRecord kStageModule =
    module("stage")
        .started<StageSystem>()
        .playerParts<StageSystem>({"player.stagePresenInfo", "player.stages"})
        .resets<StageSystem>(
            {ResetId::kEliteStageCostTimes, ResetId::kEliteStageFreeTimes, ResetId::kStageAdventureSchoolReset})
        .startsAfterLogin<StageSystem>()
        .inTurn(LoginTurn::kStage)
        .singletons<StageBattles>()
        .classes<StageService>()
        .view<StageListMediator>("stageView", "asset/ui/StageList.csb")
        .linked("Normal_Stage")
        .view<StageWinMediator>("StageWinView", "asset/ui/stage/win.csb")
        .view<NewStageLoseMediator>("NewStageLoseView", BattleResultMediator::kLayout)
        .view<StageRecordResultMediator>("StageRecordResultView", "asset/ui/stage/replay_end.csb")
        .view<FirstFightMediator>("GuideEnterView", "asset/ui/FirstFight.csb");
