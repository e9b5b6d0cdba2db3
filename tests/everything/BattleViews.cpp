#include "qel/base/game/QelGame.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/stage/controller/StageSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

static const ViewSample kBattlePlayer("battlePlayer", [](QelGame& game) {
  Ref<StageSystem> stages = game.getInjector()->getInstance<StageSystem>();
  return stages->makeBattle("M01P01", StageSystem::makeSampleTeam(), {.isSettled = false})->toValue();
});
