/*
 * Registers the practice stages: their system starts with the module and is given both the changes
 * and the deletions under "player.stagePractice", and two views are declared, of which the one for
 * the team reuses the layout of `EmbattleMediator` instead of having its own.
 */
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/service/StagePracticeService.h"
#include "qel/gameplay/challenges/stagePractice/view/StagePracticeEmbattleMediator.h"
#include "qel/gameplay/challenges/stagePractice/view/StagePracticeMediator.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kStagePracticeModule =
    module("stagePractice")
        .started<StagePracticeSystem>()
        .playerParts<StagePracticeSystem>({"player.stagePractice"})
        .deletedParts<StagePracticeSystem>({"player.stagePractice"})
        .classes<StagePracticeService>()
        .view<StagePracticeMediator>("StagePracticeView", "asset/ui/stagePractice/main.csb")
        .linked("StagePractice_System")
        .view<StagePracticeEmbattleMediator>("StagePracticeEmbattleView", EmbattleMediator::kLayout);
