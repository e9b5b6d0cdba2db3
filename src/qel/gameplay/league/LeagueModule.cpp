#include "qel/gameplay/league/controller/SchoolLeagueSystem.h"
#include "qel/gameplay/league/service/SchoolLeagueService.h"
#include "qel/gameplay/league/view/SchoolLeagueMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kLeagueModule =
    module("league")
        .singletons<SchoolLeagueSystem>()
        .classes<SchoolLeagueService>()
        .playerParts<SchoolLeagueSystem>({"player.leagueInfo"})
        .view<SchoolLeagueMediator>("SchoolLeagueMainView", "asset/ui/league/main.csb")
        .linked("SchoolLeague");
