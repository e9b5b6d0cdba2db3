#include "qel/gameplay/heroes/team/view/TeamEmbattleMainMediator.h"
#include "qel/gameplay/heroes/team/view/TeamEmbattleRuleMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kEmbattleModule =
    module("embattle")
        .view<TeamEmbattleMainMediator>("TeamEmbattleMainView", EmbattleMediator::kLayout)
        .linked("Formation")
        .view<TeamEmbattleRuleMediator>("TeamEmbattleRuleView", "asset/ui/embattle/buff_rules.csb");
