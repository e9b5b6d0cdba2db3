#pragma once

#include "engine/Geometry.h"
#include "vosk/Injectable.h"

// Shows a small flash wherever a finger goes down. The touch itself goes on to what lies there.
class TouchEffectWidget : public Injectable {
 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void show(Vec2 place);
  int _observer = 0;
};
