/*
 * Registers the feature that shows players' cards: one shared system, its service, and the view
 * that opens as "playerInfoView".
 */
#include "qel/gameplay/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/playerInfo/service/PlayerInfoService.h"
#include "qel/gameplay/playerInfo/view/PlayerInfoMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPlayerInfoModule =
    module("playerInfo")
        .singletons<PlayerInfoSystem>()
        .classes<PlayerInfoService>()
        .view<PlayerInfoMediator>("playerInfoView", "asset/ui/player_info.csb");
