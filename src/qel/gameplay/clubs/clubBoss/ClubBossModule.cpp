#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossGetRewardMediator.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossMediator.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossPointDetailMediator.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossResultMediator.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossTeamMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kClubBossModule =
    module("clubBoss")
        .started<ClubBossSystem>()
        .loginParts<ClubBossSystem>({"extra.clubBoss"})
        .resets<ClubBossSystem>({ResetId::kclubBossDailyReset})
        .pushes<ClubBossSystem>()
        .view<ClubBossMediator>("ClubBossView", "asset/ui/clubBoss/main.csb")
        .view<ClubBossPointDetailMediator>("ClubBossPointDetailView", "asset/ui/clubBoss/point.csb")
        .view<ClubBossGetRewardMediator>("ClubBossGetRewardView", "asset/ui/clubBoss/rewards.csb")
        .view<ClubBossTeamMediator>("ClubBossTeamView", EmbattleMediator::kLayout)
        .view<ClubBossResultMediator>("ClubBossBattleWinView", BattleResultMediator::kLayout)
        .view<ClubBossResultMediator>("ClubBossOneKeyFightResultView", BattleResultMediator::kLayout);
