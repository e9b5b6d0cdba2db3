#pragma once

#include "engine/nodes/Node.h"

// Shows the explanation of a control while the player holds the control. After a mere tap, as with a mouse, it stays
// until the next tap.
namespace Hint {

// For a panel that belongs to the screen: call it with each touch of the control.
void showWhileHeld(Node& panel, TouchEventType type);

// For a tip that is made anew for each press: call `press` when the touch begins and `letGo` when it ends. `letGo`
// removes the tip at once, or after a mere tap with the next one.
void press(Node& tip);
void letGo(Node& tip, TouchEventType type);

}  // namespace Hint
