#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/gameplay/player/develop/controller/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/ConsumeSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/controller/DiffCommand.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"
#include "qel/gameplay/player/develop/view/PlayerLevelupMediator.h"
#include "qel/gameplay/player/develop/view/PowerTipsMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kDevelopModule =
    module("develop")
        .started<DevelopSystem>()
        .singletons<CombatSystem, ConsumeSystem, EnergySystem>()
        .classes<DevelopService>()
        .playerParts<DevelopSystem>({""})
        .deletedParts<DevelopSystem>({""})
        .resets<DevelopSystem>({ResetId::kBirthdayReset})
        .command<DiffCommand>(EVT_SYNCHRONIZE_DIFF)
        .command<ShowPowerTipsCommand>(EVT_SHOW_POWERTIP)
        .view<PlayerLevelupMediator>("PlayerLevelupView", "asset/ui/player_levelup.csb")
        .view<PowerTipsMediator>("PowerTipsView", "asset/ui/power_tips.csb");
