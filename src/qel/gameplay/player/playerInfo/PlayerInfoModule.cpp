#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/player/playerInfo/service/PlayerInfoService.h"
#include "qel/gameplay/player/playerInfo/view/PlayerInfoMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPlayerInfoModule =
    module("playerInfo")
        .singletons<PlayerInfoSystem>()
        .classes<PlayerInfoService>()
        .view<PlayerInfoMediator>("playerInfoView", "asset/ui/player_info.csb");
