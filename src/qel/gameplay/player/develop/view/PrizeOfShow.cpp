#include "qel/gameplay/player/develop/view/PrizeOfShow.h"

#include <memory>
#include <utility>

#include "engine/nodes/Node.h"
#include "engine/stage/Scheduler.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "vosk/Injector.h"
#include "vosk/ViewPart.h"

Callback<void()> nameOnLeaving(ViewPart& screen, const Value& rewards) {
  const auto isNamed = std::make_shared<bool>(rewards.empty());
  auto* develop = screen.getInjector()->getInstance<DevelopSystem>().get();
  const Callback<void()> name = develop->whileAlive([develop, rewards] {
    const auto scene = develop->getInjector()->getInstance<BaseSceneMediator>("activeScene");
    if (scene && scene->getViewName() == "mainScene") develop->showRewards(rewards);
  });
  screen.getView()->addStageHandler(Node::StageEvent::kExit, [isNamed, name] {
    if (!std::exchange(*isNamed, true)) delayCallByTime(0, name);
  });
  return [isNamed] { *isNamed = true; };
}
