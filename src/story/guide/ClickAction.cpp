#include "story/guide/ClickAction.h"

#include "engine/stage/Aim.h"
#include "foundation/ErrorTrap.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/utils/GuideState.h"
#include "story/StoryDirector.h"

namespace story {

Outcome ClickAction::start(const Value& args) {
  _args = getContext().withTexts(args);
  _id = args["id"].asText();
  _seconds = 0;
  _wasLit = false;
  // From its second time on, the step only points at the control, and the whole screen can be used. A player who is
  // sent into a lost battle again may want to get stronger first.
  if (++_timesRun > 1) getContext().pace.isWeak = true;
  startWatching(kPatienceSeconds);
  return kLater;
}

void ClickAction::observe(double seconds) {
  using State = GuideLinks::ControlState;
  StoryDirector& director = getContext().getDirector();
  const bool isGuide = getContext().isGuide();
  if (_wasLit || !isGuide) _seconds += seconds;
  if (_args.has("duration") && _seconds >= _args["duration"].asNumber()) return finish();

  const State state = director.getLinks().getState(_id);
  if (state == State::kReady && !isHeldUp()) return showLight(*director.getLinks().getControl(_id));
  hideLight();
  if (state == State::kLeft && !isHeldUp()) return finish();
  if (state == State::kMissing) seek(_id);
  bePatient(seconds);
  // The player hasn't followed for a while. A guide then waits in the background. A story can't, so the step ends.
  if (!isGuide && getContext().pace.isResting) finish();
}

void ClickAction::showLight(const Node& control) {
  StoryDirector& director = getContext().getDirector();
  wake();
  if (!std::exchange(_wasLit, true)) {
    director.getLinks().onHighlightShown();
    if (getContext().isGuide()) director.getGuideAgent().noteLight(_id);
    if (_args.has("guideAudio")) getContext().playVoice(_args["guideAudio"].text());
  }
  const bool holdsBack = _args["mask"]["touchMask"].asFlag() && !getContext().pace.isWeak;
  if (_light && _light->isHoldingBack() != holdsBack) hideLight();
  getContext().pace.isHoldingBack = holdsBack;
  if (!_light || !_light->isRunning()) {
    _light = holdsBack ? make<GuideWidget>(_args) : Ref<GuideWidget>(make<WeakGuideWidget>(_args));
    _light->onTouchInside = Callback<void(TouchEventType)>::of(this, &ClickAction::onTouch);
    director.getScreens().getScene()->getLayer(SceneLayer::kGuide)->addChild(_light);
  }
  _light->follow(control.getWorldBox());
}

void ClickAction::hideLight() {
  getContext().pace.isHoldingBack = false;
  if (_light) std::exchange(_light, nullptr)->removeFromParent();
}

void ClickAction::onTouch(TouchEventType type) {
  if (!isRunning()) return;
  const Ref<ScriptContext> context(&getContext());
  const bool isTap = type == TouchEventType::kEnded;
  if (isTap && _args.has("statisticPoint")) sendGuidePoint(_args["statisticPoint"].text());
  const Aim::Act act(true);
  trycall([&] { context->getDirector().getLinks().passTouch(_id, type); });
  if (isTap) finish();
}

void ClickAction::onEnd() {
  hideLight();
  if (_wasLit) getContext().stopVoice();
  GuideAction::onEnd();
}

}  // namespace story
