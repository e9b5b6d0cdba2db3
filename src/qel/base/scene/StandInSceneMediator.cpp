#include "qel/base/scene/StandInSceneMediator.h"

#include "qel/base/view/ViewEvents.h"

void StandInSceneMediator::enterWithData(const Value& data) {
  pushView(makeView(std::string(getViewName()) + "View"), data);
}

void StandInSceneMediator::onLastViewDismissed(const Value&) { dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")); }
