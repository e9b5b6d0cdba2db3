#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/service/ClubArenaService.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaBuyTimeMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaEmbattleMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRankMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaReportMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaResultMediator.h"
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRuleMediators.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kClubArenaModule =
    module("clubArena")
        .singletons<ClubArenaSystem>()
        .classes<ClubArenaService>()
        .pushes<ClubArenaSystem>()
        .playerParts<ClubArenaSystem>({"player.playerClubArena"})
        .deletedParts<ClubArenaSystem>({"player.playerClubArena"})
        .loginParts<ClubArenaSystem>({"extra.rewardFull", "extra.clubArena"})
        .resets<ClubArenaSystem>({ResetId::kClubArenaChallengeTimes})
        .startsAfterLogin<ClubArenaSystem>()
        .view<ClubArenaMediator>("ClubArenaView", "asset/ui/clubArena/main.csb")
        .linked("ClubArena")
        .view<ClubArenaEmbattleMediator>("ClubArenaEmbattleView", EmbattleMediator::kLayout)
        .view<ClubArenaResultMediator>("ClubArenaResultView", BattleResultMediator::kLayout)
        .view<ClubArenaBuyTimeMediator>("ClubArenaBuyTimeTipView", BuyTimesMediator::kLayout)
        .view<ClubArenaReportMediator>("ClubArenaReportView", "asset/ui/clubArena/reports.csb")
        .view<ClubArenaRankMediator>("ClubArenaRankView", "asset/ui/clubArena/ranks.csb")
        .view<ClubArenaRuleMediator>("ClubArenaRuleView", SpStageRuleMediator::kLayout)
        .view<ClubArenaSelfRuleMediator>("ClubArenaSelfRuleView", SpStageRuleMediator::kLayout)
        .view<ClubArenaClubRuleMediator>("ClubArenaClubRuleView", SpStageRuleMediator::kLayout);
