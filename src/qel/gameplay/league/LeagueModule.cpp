#include "qel/gameplay/league/controller/SchoolLeagueSystem.h"
#include "qel/gameplay/league/service/SchoolLeagueService.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kLeagueModule =
    module("league").singletons<SchoolLeagueSystem>().classes<SchoolLeagueService>().playerParts<SchoolLeagueSystem>(
        {"player.leagueInfo"});
