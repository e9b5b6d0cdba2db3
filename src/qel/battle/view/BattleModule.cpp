/*
 * Registers the battle's command and views by name, most views with the layout they are built
 * from. Three of the battle screens share one layout and differ only in their mediator class.
 */
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattlePauseMediator.h"
#include "qel/battle/view/BattleSceneMediator.h"
#include "qel/battle/view/guide/Prologue.h"
#include "qel/battle/view/practice/PracticeBattleMainMediator.h"
#include "qel/battle/view/realtime/RTPVPBattleMediator.h"
#include "qel/battle/view/tournament/ZYVBattleMediator.h"
#include "vosk/ModuleRecord.h"

// `BattleSceneData::mainView` defaults to "battlePlayer", so a change of that name has to be made
// in both places.
extern const ModuleRecord kBattleModule =
    module("battle")
        .command<BeginPrologueCommand>(EVT_BEGIN_PROLOGUE)
        .view<BattleMainMediator>("battlePlayer", "asset/ui/Battle.csb")
        .view<PracticeBattleMainMediator>("practiceBattle", "asset/ui/PracticeBattle.csb")
        .view<RTPVPBattleMediator>("rtpvpBattle", "asset/ui/Battle.csb")
        .view<ZYVBattleMediator>("zyvPlayer", "asset/ui/Battle.csb")
        .view<BattlePauseMediator>("battlePauseView", "asset/ui/BattlePause.csb")
        .view<BattleSceneMediator>("battleScene");
