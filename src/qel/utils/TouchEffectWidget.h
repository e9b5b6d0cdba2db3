#pragma once

#include "engine/Geometry.h"
#include "vosk/Injectable.h"

// Shows a small flash where a finger goes down, unless the player has switched that off. The touch itself goes on to
// what lies there.
class TouchEffectWidget : public Injectable {
 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void show(Vec2 place);
  int _observer = 0;
};
