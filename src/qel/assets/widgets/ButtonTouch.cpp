#include "qel/assets/widgets/ButtonTouch.h"

#include "qel/assets/style/Motion.h"
#include "qel/utils/ClickSound.h"

void ButtonTouch::follow(Node* button, TouchEventType type) const {
  GameStyle::animatePress(button, type);
  if (type != TouchEventType::kEnded) return handler(button, type);
  qelAudio::playClick(sound, [&] {
    handler(button, type);
    onClick();
  });
}
