#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "qel/gameplay/clubs/clubWar/service/ClubWarService.h"
#include "qel/gameplay/clubs/clubWar/view/ClubWarFortMediator.h"
#include "qel/gameplay/clubs/clubWar/view/ClubWarMediator.h"
#include "qel/gameplay/clubs/clubWar/view/ClubWarRankMediator.h"
#include "qel/gameplay/clubs/clubWar/view/ClubWarResultMediator.h"
#include "qel/gameplay/clubs/clubWar/view/ClubWarTeamMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kClubWarModule =
    module("clubWar")
        .singletons<ClubWarSystem>()
        .pushes<ClubWarSystem>()
        .classes<ClubWarService>()
        .view<ClubWarMediator>("ClubWarView", "asset/ui/clubWar/main.csb")
        .view<ClubWarFortMediator>("ClubWarFortView", "asset/ui/clubWar/fort.csb")
        .view<ClubWarTeamMediator>("ClubWarTeamView", EmbattleMediator::kLayout)
        .view<ClubWarRankMediator>("ClubWarRankView", "asset/ui/clubWar/ranks.csb")
        .view<ClubWarResultMediator>("ClubWarResultView", "asset/ui/clubWar/result.csb");
