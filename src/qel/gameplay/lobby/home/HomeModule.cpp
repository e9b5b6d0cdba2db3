#include "qel/gameplay/lobby/home/controller/HomeGifts.h"
#include "qel/gameplay/lobby/home/view/HomeMediator.h"
#include "qel/gameplay/lobby/home/view/Hubs.h"
#include "qel/gameplay/lobby/home/view/NewSystemMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHomeModule =
    module("home")
        .singletons<HomeGifts>()
        .view<HomeMediator>("homeView", "asset/ui/Home.csb")
        .view<NewSystemMediator>("NewSystemView", "asset/ui/NewSystem.csb")
        .view<ArenaEntranceMediator>("ArenaEntranceView", HubMediator::kLayout)
        .linked("Arena_System")
        .view<PracticeEntranceMediator>("PracticeEntranceView", HubMediator::kLayout)
        .linked("StagePractice_System")
        .view<TeamEntranceMediator>("teamEntranceView", HubMediator::kLayout)
        .linked("Formation");
