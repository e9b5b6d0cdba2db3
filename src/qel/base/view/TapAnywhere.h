#pragma once

#include "engine/nodes/Node.h"
#include "vosk/PopupViewMediator.h"

// For a popup that says "Tap to go on": a tap on what it shows counts like one beside it.
inline void letTapAnywhere(PopupViewMediator& popup) {
  popup.getView()->setTouchEnabled(true);
  popup.getView()->addTouchEventListener(popup.whileAlive([&popup](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) popup.onTouchMaskLayer();
  }));
}
