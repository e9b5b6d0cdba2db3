#include "story/guide/WaitAction.h"

#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "story/StoryDirector.h"
#include "story/nodes/StageNode.h"

namespace story {

Outcome WaitAction::start(const Value& args) {
  StoryDirector& director = getContext().getDirector();
  const std::string name = args["type"].asText();
  // The home screen says nothing more while it stays on top.
  if (director.getLinks().wasReported(name) || (name == "enter_home_view" && director.getScreens().isHomeOnTop()))
    return kDone;
  _maskArgs = args["mask"];
  director.getLinks().await(name, this, whenDone());
  startWatching(args["duration"].asNumber(kPatienceSeconds));
  return kLater;
}

bool WaitAction::isBlocking() const {
  const ScriptContext::Pace& pace = getContext().pace;
  const Screens& screens = getContext().getDirector().getScreens();
  return _maskArgs && pace.hasTapped && !pace.isResting && !pace.isWeak && screens.getScene() && !screens.isInBattle();
}

void WaitAction::observe(double seconds) {
  bePatient(seconds);
  if (_mask && (!isBlocking() || !_mask->isRunning())) std::exchange(_mask, nullptr)->removeFromParent();
  if (_mask || !isBlocking()) return;
  const auto mask = make<Panel>(Stage::getWindowSize());
  mask->setName("guide_mask");
  mask->setBackgroundColor(Color::hex(0, 255 * toFloat(_maskArgs["opacity"])));
  mask->setTouchEnabled(_maskArgs["touchMask"].asFlag());
  getContext().getDirector().getScreens().getScene()->getLayer(SceneLayer::kPopups)->addChild(_mask = mask, -1);
}

void WaitAction::onEnd() {
  if (_mask) std::exchange(_mask, nullptr)->removeFromParent();
  GuideAction::onEnd();
}

}  // namespace story
