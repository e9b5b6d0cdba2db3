#pragma once

#include "engine/Geometry.h"
#include "vosk/Injectable.h"

// A small flash wherever the finger goes down; it takes no touch away.
class TouchEffectWidget : public Injectable {
 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void show(Vec2 place);
  int _observer = 0;
};
