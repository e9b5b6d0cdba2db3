/*
 * Declares the equip stage module: its system with the player data and the reset it is registered
 * for, its service, and its four views. The system opens these views by name, so a name changed
 * here must change there too. "StageEquip_System" is also the key that the system checks before it
 * lets the player in.
 */
#include "qel/gameplay/challenges/equipStage/controller/EquipStageSystem.h"
#include "qel/gameplay/challenges/equipStage/service/EquipStageService.h"
#include "qel/gameplay/challenges/equipStage/view/EquipStageDifficultyMediator.h"
#include "qel/gameplay/challenges/equipStage/view/EquipStageMainMediator.h"
#include "qel/gameplay/challenges/equipStage/view/EquipStageResultMediators.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kEquipStageModule =
    module("equipStage")
        .started<EquipStageSystem>()
        .playerParts<EquipStageSystem>({"player.equipStage"})
        .resets<EquipStageSystem>({ResetId::kEquipStage})
        .classes<EquipStageService>()
        .view<EquipStageMainMediator>("EquipStageMainView", "asset/ui/equipStage/main.csb")
        .linked("StageEquip_System")
        .view<EquipStageDifficultyMediator>("EquipStageDifficultyView", "asset/ui/equipStage/difficulty.csb")
        .view<EquipStageBattleWinMediator>("EquipStageBattleWinView", "asset/ui/equipStage/win.csb")
        .view<EquipStageBattleLoseMediator>("EquipStageBattleLoseView", BattleResultMediator::kLayout);
