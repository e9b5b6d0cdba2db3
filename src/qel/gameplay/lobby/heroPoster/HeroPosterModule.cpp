#include "qel/gameplay/lobby/heroPoster/HeroPosterMediator.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterService.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHeroPosterModule =
    module("heroPoster")
        .singletons<HeroPosterSystem>()
        .playerParts<HeroPosterSystem>({"player.heroPoster"})
        .classes<HeroPosterService>()
        .view<HeroPosterMediator>("heroPosterView", "asset/ui/growth/poster.csb");
