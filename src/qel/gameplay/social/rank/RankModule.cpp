#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/service/RankService.h"
#include "qel/gameplay/social/rank/view/RankMainMediator.h"
#include "qel/gameplay/social/rank/view/SchoolRankMediator.h"
#include "qel/gameplay/social/rank/view/SchoolRankRewardMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kRankModule =
    module("rank")
        .singletons<RankSystem>()
        .playerParts<RankSystem>({"player.playerWorship", "player.rankRewards"})
        .loginParts<RankSystem>({"extra.rankWorships", "extra.reachedRankGoals"})
        .classes<RankService>()
        .view<RankMainMediator>("RankMainView", "asset/ui/rank/main.csb")
        .linked("Rank_Main")
        .view<SchoolRankMediator>("SchoolRankView", "asset/ui/rank/school.csb")
        .view<SchoolRankRewardMediator>("SchoolRankRewardView", "asset/ui/rank/school_rewards.csb");
