/*
 * Registers the peak battle with the game: its system and service, the parts of the player's and
 * login data that the system handles, its daily-style reset id, and its views. PeakBattleSystem
 * opens views by the names given here, so a name changed in one place must be changed in the
 * other.
 */
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/service/PeakBattleService.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleMainMediator.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattlePopups.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleRankUpMediator.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleResultMediator.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleTeamMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

// `extern` is needed because a const at namespace scope is otherwise visible only in its own
// source file. The team, rank and rule views reuse the layouts of shared mediators.
extern const ModuleRecord kPeakBattleModule =
    module("peakBattle")
        .singletons<PeakBattleSystem>()
        .classes<PeakBattleService>()
        .pushes<PeakBattleSystem>()
        .playerParts<PeakBattleSystem>({"player.playerTopBattle"})
        .deletedParts<PeakBattleSystem>({"player.playerTopBattle"})
        .loginParts<PeakBattleSystem>({"extra.topBattle"})
        .resets<PeakBattleSystem>({ResetId::kTopBattleReset})
        .view<PeakBattleMainMediator>("PeakBattleMainView", "asset/ui/peakBattle/main.csb")
        .view<PeakBattleTeamMediator>("PeakBattleTeamView", EmbattleMediator::kLayout)
        .view<PeakBattleResultMediator>("PeakBattleResultView", "asset/ui/peakBattle/result.csb")
        .view<PeakBattleRankUpMediator>("PeakRankUpView", "asset/ui/peakBattle/rank_up.csb")
        .view<PeakRankNewSeasonMediator>("PeakRankNewSeasonView", "asset/ui/peakBattle/new_season.csb")
        .view<PeakBattleRankMediator>("PeakBattleRankView", RankListMediator::kLayout)
        .view<PeakBattleTaskMediator>("PeakBattleTaskView", "asset/ui/peakBattle/tasks.csb")
        .view<PeakBattleRuleMediator>("PeakBattleRuleView", SpStageRuleMediator::kLayout);
