#pragma once

#include "story/guide/GuideAction.h"
#include "story/guide/GuideWidget.h"

namespace story {

// The step `click`: lights the control that a screen has registered as `id`, and passes the player's tap on to it.
// While the control can't be reached, the screen can be used freely. With "duration", the step ends by itself that many
// seconds after the first light, or in a story after its own start.
class ClickAction : public GuideAction {
  Outcome start(const Value& args) override;
  void observe(double seconds) override;
  void onEnd() override;
  void showLight(const Node& control);
  void hideLight();
  void onTouch(TouchEventType type);

  Value _args;
  std::string _id;
  Ref<GuideWidget> _light;
  double _seconds = 0;
  int _timesRun = 0;
  bool _wasLit = false;
};

}  // namespace story
