#include "qel/base/scene/ViewDirector.h"

#include "engine/stage/Stage.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/ClickSound.h"
#include "vosk/GameContext.h"
#include "vosk/MediatorMap.h"

void ViewDirector::userInject() {
  mapEventListener(EVT_SWITCH_SCENE, &ViewDirector::onSwitchScene);
  mapEventListener(EVT_SHOW_POPUP, &ViewDirector::onShowPopup);
  mapEventListener(EVT_PUSH_VIEW, &ViewDirector::onPushView);
  mapEventListener(QEL_EVT_PUSH_VIEW, &ViewDirector::onPushView);
  mapEventListener(EVT_SWITCH_VIEW, &ViewDirector::onSwitchView);
}

void ViewDirector::onSwitchScene(const Event& event) {
  const std::string& name = event.as<SceneEvent>()->getSceneName();
  auto context = getInjector()->getInstance<GameContext>();
  if (!getInjector()->hasMapping(name)) return logError("no module brings the scene \"{}\"", name);
  _nextScene = getInjector()->createView(name);
  _waiting.clear();
  _nextScene->addStageHandler(
      Node::StageEvent::kEnter, whileAlive([this, context, data = event.getData()] {
        Ref<BaseSceneMediator> scene(
            context->getMediatorMap()->retrieveMediator<BaseSceneMediator>(std::exchange(_nextScene, {}).get()));
        if (!scene) return;
        dispatch(Event(EVT_SCENE_ENTERED));
        trycall([&] { scene->enterWithData(data); });
        for (const auto& open : std::exchange(_waiting, {})) trycall([&] { open(*scene); });
      }));
  Stage::replaceScene(_nextScene);
}

void ViewDirector::withScene(std::string_view name, Callback<void(BaseSceneMediator&)> open) {
  if (_nextScene) return _waiting.push_back(std::move(open));
  if (auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene")) return open(*scene);
  logWarning("\"{}\" was asked for before there was a scene, and isn't shown", name);
}

Ref<Node> ViewDirector::getOrMakeView(BaseSceneMediator& scene, const ViewEvent& event) const {
  return event.getView() ? event.getView() : scene.makeView(event.getViewName());
}

void ViewDirector::onShowPopup(const Event& event) {
  qelAudio::nameClick("Se_Click_Open_2");
  withScene(event.as<ViewEvent>()->getViewName(), [this, event = *event.as<ViewEvent>()](BaseSceneMediator& scene) {
    scene.showPopup(getOrMakeView(scene, event), event.getOptions(), event.getData(), event.getDelegate());
  });
}

void ViewDirector::onPushView(const Event& event) {
  qelAudio::nameClick("Se_Click_Open_1");
  withScene(event.as<ViewEvent>()->getViewName(), [this, event = *event.as<ViewEvent>()](BaseSceneMediator& scene) {
    scene.pushView(getOrMakeView(scene, event), event.getData());
  });
}

void ViewDirector::onSwitchView(const Event& event) {
  qelAudio::nameClick("Se_Click_Open_1");
  withScene(event.as<ViewEvent>()->getViewName(), [this, event = *event.as<ViewEvent>()](BaseSceneMediator& scene) {
    scene.switchView(getOrMakeView(scene, event), event.getData());
  });
}
