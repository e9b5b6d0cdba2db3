#include "qel/gameplay/heroes/league/controller/SchoolLeagueSystem.h"
#include "qel/gameplay/heroes/league/model/SchoolLeague.h"
#include "qel/gameplay/heroes/league/service/SchoolLeagueService.h"
#include "qel/gameplay/heroes/league/view/SchoolLeagueMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kLeagueModule =
    module("league")
        .singletons<SchoolLeague, SchoolLeagueSystem>()
        .classes<SchoolLeagueService>()
        .playerParts<SchoolLeagueSystem>({"player.leagueInfo"})
        .view<SchoolLeagueMediator>("SchoolLeagueMainView", "asset/ui/league/main.csb")
        .linked("SchoolLeague");
