#include "qel/gameplay/campaign/stage/hard/HardPointDetailMediator.h"
#include "qel/gameplay/campaign/stage/hard/HardStageBattles.h"
#include "qel/gameplay/campaign/stage/hard/HardStageEmbattleMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kHardStageModule =
    module("hardStage")
        .singletons<HardStageBattles>()
        .view<HardPointDetailMediator>("HardPointDetailView", "asset/ui/hardStage/detail.csb")
        .view<HardStageEmbattleMediator>("HardStageEmbattleView", EmbattleMediator::kLayout);
