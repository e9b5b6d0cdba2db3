#pragma once

#include "story/guide/GuideAction.h"
#include "story/guide/GuideWidget.h"

namespace story {

// `click`: lights the control that a screen registered as `id`, and passes the player's tap on to it. Until the
// control can be reached, touches are free. After `duration` it ends by itself.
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
