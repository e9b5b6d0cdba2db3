// Measures a frame of the most crowded battle, with the simulation but without drawing: six heroes against six, and
// both sides play automatically. `longest_ms` is the slowest frame of the whole fight.
#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/ThreadTime.h"
#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/session/TeamsBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/rules/HeroTeam.h"
#include "vosk/ModuleRecord.h"

namespace {

constexpr double kFrameSeconds = 1 / 30.0;

Value makeTeam(const char* id, std::initializer_list<const char*> heroes) {
  std::vector<HeroInTeam> team;
  for (const char* hero : heroes) team.push_back({hero, static_cast<int>(team.size()) + 1, 10});
  return makePlayerBattleData(id, id, team);
}

Ref<BattleSceneData> makeBattle() {
  auto battle = make<BattleSceneData>();
  battle->session = make<TeamsBattleSession>(
      TeamsBattleSession::Match{.battleConfigId = "Battle_Pvp",
                                .player1 = makeTeam("left", {"H001", "H003", "H006", "H007", "H008", "H001"}),
                                .player2 = makeTeam("right", {"H008", "H007", "H006", "H001", "H001", "H003"}),
                                .aiRules = Value::list({"AI_Player"}),
                                .logicSeed = 3,
                                .aiSeed = 3});
  battle->session->buildAll();
  battle->isAuto = true;
  battle->enemyEnergyVisible = true;
  return battle;
}

void showFrame(benchmark::State& state) {
  Files::setRoots("assets", "");
  Clock::setManual(true);
  Stage::open({StageBack::kNone, 1136, 640, ""});
  auto game = make<QelGame>(kAllModules);
  game->startup();
  for (const char* module : {"gameplay", "battle"}) game->getContext()->loadModuleByName(module);
  game->switchToScene("battleScene", {}, makeBattle()->toValue());
  const auto getTopViewName = [&game] {
    const auto scene = game->getInjector()->getInstance<BaseSceneMediator>("activeScene");
    return scene ? std::string(scene->getTopViewName()) : "";
  };
  // Loading isn't measured, since it takes real time. Nor is the screen's first frame, which bench_views measures.
  do Stage::step(kFrameSeconds);
  while (getTopViewName() != "battlePlayer");
  double longest = 0;
  for (auto _ : state) {
    const double begin = threadMs();
    Stage::step(kFrameSeconds);
    const double passed = threadMs() - begin;
    // After the fight the home screen opens. That frame isn't counted, since bench_views measures it.
    if (getTopViewName() == "battlePlayer") longest = std::max(longest, passed);
  }
  state.counters["longest_ms"] = longest;
  Stage::replaceScene(nullptr);
  Stage::step(0);
  game->dispose();
  Stage::close();
}
BENCHMARK(showFrame)->Iterations(4000)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
