#pragma once

#include "engine/nodes/Node.h"

// Handlers for touches in its box, which is the whole window at first. It gets "ended" wherever the finger
// goes up. With a priority below 0 it comes before all nodes, the lowest first.
class TouchLayer : public Node {
 public:
  TouchLayer();
  // `began` answers whether the layer takes the touch; without it the layer takes them all.
  Callback<bool(Vec2)> began;
  Callback<void(Vec2)> moved, ended, cancelled;
  void setPriority(int priority);
  int getPriority() const { return _priority; }

 protected:
  void onEnter() override;
  void onExit() override;
  bool onTouch(TouchEventType type) override;

 private:
  int _priority = 0;
};
