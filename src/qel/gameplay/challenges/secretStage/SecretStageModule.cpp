/*
 * Registers the secret stages: the system, which is handed the player's "secretStage" part, the
 * service it sends its requests through, and three views with their layouts. The view names must
 * stay as they are here, since the system and the main screen open the views by them.
 */
#include "qel/gameplay/challenges/secretStage/controller/SecretStageSystem.h"
#include "qel/gameplay/challenges/secretStage/service/SecretStageService.h"
#include "qel/gameplay/challenges/secretStage/view/SecretStageEmbattleMediator.h"
#include "qel/gameplay/challenges/secretStage/view/SecretStageMediator.h"
#include "qel/gameplay/challenges/secretStage/view/SecretStageRecordMediator.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kSecretStageModule =
    module("secretStage")
        .started<SecretStageSystem>()
        .playerParts<SecretStageSystem>({"player.secretStage"})
        .classes<SecretStageService>()
        .view<SecretStageMediator>("SecretStageView", "asset/ui/secretStage/main.csb")
        .linked("StageStar_System")
        .view<SecretStageEmbattleMediator>("SecretStageEmbattleView", EmbattleMediator::kLayout)
        .view<SecretStageRecordMediator>("SecretStageRecordView", "asset/ui/secretStage/records.csb");
