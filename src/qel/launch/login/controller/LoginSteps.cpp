#include "qel/launch/login/controller/LoginSteps.h"

#include <algorithm>

#include "qel/base/server/PushSystem.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "vosk/GameContext.h"

std::vector<Callback<void()>> getLoginSteps(const Ref<Injector>& injector, const Value& data,
                                            Callback<void()> onSynchronized) {
  const Ref<GameContext> context = injector->getInstance<GameContext>();
  const Ref<SystemKeeper> keeper = injector->getInstance<SystemKeeper>();
  std::vector<Callback<void()>> steps = {
      [=] { injector->getInstance<LoginSystem>()->syncPlayerInfo(data); },
      std::move(onSynchronized),
      [=] { injector->getInstance<PushSystem>()->listen(); },
      [=] { keeper->cacheLevelAndStage(); },
  };
  std::vector<ModuleRecord::Duty> starts = context->getDuties(ModuleRecord::kStart);
  std::ranges::stable_sort(starts, {}, &ModuleRecord::Duty::turn);
  for (const ModuleRecord::Duty& start : starts)
    steps.push_back([=] {
      if (start.subject.empty() || keeper->isUnlock(start.subject)) context->getSystem(start)->startAfterLogin();
    });
  return steps;
}
