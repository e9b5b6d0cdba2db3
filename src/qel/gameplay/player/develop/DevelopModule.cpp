#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/gameplay/player/develop/controller/ConsumeSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/controller/DiffCommand.h"
#include "qel/gameplay/player/develop/controller/EnergySystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"
#include "qel/gameplay/player/develop/view/PlayerLevelupMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kDevelopModule =
    module("develop")
        .started<DevelopSystem>()
        .singletons<ConsumeSystem, EnergySystem, Player>()
        .classes<DevelopService>()
        .playerParts<DevelopSystem>({""})
        .deletedParts<DevelopSystem>({""})
        .command<DiffCommand>(EVT_SYNCHRONIZE_DIFF)
        .view<PlayerLevelupMediator>("PlayerLevelupView", "asset/ui/player_levelup.csb");
