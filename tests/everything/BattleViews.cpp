#include "qel/base/game/QelGame.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

static Value makeFirstBattle(QelGame& game) {
  Ref<StageBattles> battles = game.getInjector()->getInstance<StageBattles>();
  return battles->makeBattle("M01P01", StageBattles::makeSampleTeam(), {})->toValue();
}

static const ViewSample kBattlePlayer("battlePlayer", makeFirstBattle);
static const ViewSample kPracticeBattle("practiceBattle", makeFirstBattle);
static const ViewSample kRealTimeBattle("rtpvpBattle", makeFirstBattle);
static const ViewSample kTournamentReplay("zyvPlayer", makeFirstBattle);
