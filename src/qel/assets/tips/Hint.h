#pragma once

#include "engine/nodes/Node.h"

// What explains a control shows while that is held. After a mere tap, as with a mouse, it stays until the next one.
namespace Hint {

// For a panel of the screen: call it with each touch of the control.
void showWhileHeld(Node& panel, TouchEventType type);

// For what is made anew for each press. It takes itself away.
void press(Node& tip);
void letGo(Node& tip, TouchEventType type);

}  // namespace Hint
