#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/gameplay/clubs/battleChessPvp/service/BattleChessPvpService.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessPvpLoadingMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessPvpMainMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/match/BattleChessPvpFightMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpGradesMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpNewSeasonMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpPoolMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpResultMediator.h"
#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpTasksMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kBattleChessPvpModule =
    module("battleChessPvp")
        .singletons<BattleChessPvpSystem, BattleChessRTPVPController, BattleChessPvpService>()
        .playerParts<BattleChessPvpSystem>({"player.battleChess"})
        .deletedParts<BattleChessPvpSystem>({"player.battleChess"})
        .pushes<BattleChessPvpSystem>()
        .startsAfterLogin<BattleChessPvpSystem>("AutoChess")
        .view<BattleChessPvpMainMediator>("BattleChessPvpMainView", "asset/ui/battleChess/main.csb")
        .linked("AutoChess")
        .view<BattleChessPvpLoadingMediator>("BattleChessPvpLoadingView", "asset/ui/battleChess/loading.csb")
        .view<BattleChessPvpFightMediator>("BattleChessPvpFightView", "asset/ui/battleChess/match.csb")
        .view<BattleChessPvpNewSeasonMediator>("BattleChessPvpNewSeasonView", "asset/ui/battleChess/new_season.csb")
        .view<BattleChessPvpPoolMediator>("BattleChessPvpPoolView", "asset/ui/battleChess/pool.csb")
        .view<BattleChessPvpGradesMediator>("BattleChessPvpGradesView", "asset/ui/autoChess/list_popup.csb")
        .view<BattleChessPvpTasksMediator>("BattleChessPvpTasksView", "asset/ui/autoChess/list_popup.csb")
        .view<BattleChessPvpResultMediator>("BattleChessPvpResultView", "asset/ui/battleChess/result.csb");
