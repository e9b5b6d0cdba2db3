#include "qel/gameplay/contests/arena/controller/ArenaBattles.h"
#include "qel/gameplay/contests/arena/controller/ArenaEmbattle.h"
#include "qel/gameplay/contests/arena/controller/ArenaPrizes.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/service/ArenaService.h"
#include "qel/gameplay/contests/arena/view/ArenaAwardMediator.h"
#include "qel/gameplay/contests/arena/view/ArenaMediator.h"
#include "qel/gameplay/contests/arena/view/ArenaReportMediator.h"
#include "qel/gameplay/contests/arena/view/ArenaVersusMediator.h"
#include "qel/gameplay/contests/arena/view/popups/ArenaBuyPopups.h"
#include "qel/gameplay/contests/arena/view/popups/ArenaCourseResultMediator.h"
#include "qel/gameplay/contests/arena/view/popups/ArenaPopups.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kArenaModule =
    module("arena")
        .started<ArenaBattles>()
        .singletons<ArenaEmbattle, ArenaPrizes, ArenaSystem>()
        .classes<ArenaService>()
        .pushes<ArenaSystem>()
        .playerParts<ArenaSystem>({"player.arena"})
        .loginParts<ArenaSystem>({"extra.arena"})
        .resets<ArenaSystem>({ResetId::kArenaChallengeTimes, ResetId::kArenaScoreReward,
                              ResetId::kArenaChangeEnemyTimes, ResetId::kArenaBuyChallengeTimes,
                              ResetId::kArenaWorshipCount})
        .view<ArenaMediator>("ArenaView", "asset/ui/arena/arena.csb")
        .linked("Arena_System")
        .view<ArenaAwardMediator>("ArenaAwardView", "asset/ui/arena/awards.csb")
        .view<ArenaReportMediator>("ArenaReportView", "asset/ui/arena/reports.csb")
        .view<ArenaVersusMediator>("ArenaTripleTeamVersusView", "asset/ui/arena/versus.csb")
        .view<ArenaBuyTimeTipMediator>("ArenaBuyTimeTipView", "asset/ui/arena/buy_time.csb")
        .view<ArenaBuyMultiTimesMediator>("ArenaBuyMultiTimesView", "asset/ui/arena/buy_times.csb")
        .view<BattleResultMediator>("ArenaWinResultView", BattleResultMediator::kLayout)
        .view<BattleResultMediator>("ArenaLoseResultView", BattleResultMediator::kLayout)
        .view<BattleResultMediator>("ArenaTripleBattleReviewView", BattleResultMediator::kLayout)
        .view<ArenaCourseResultMediator>("ArenaTripleBattleResultView", BattleResultMediator::kLayout)
        .view<ArenaWipeMediator>("ArenaWipeView", "asset/ui/arena/sweep.csb")
        .view<ArenaManifestoTipMediator>("ArenaManifestoTipView", "asset/ui/arena/declaration.csb")
        .view<ArenaWorshipResultMediator>("ArenaWorshipResultView", "asset/ui/arena/help_hero.csb")
        .view<ArenaChangeImageMediator>("ArenaChangeImageView", "asset/ui/arena/heads.csb")
        .view<ArenaRecommendHeroMediator>("ArenaRecommendHeroView", "asset/ui/arena/heads.csb")
        .view<ArenaOffGameTipMediator>("ArenaOffGameTipView", "asset/ui/arena/season_tip.csb");
