#pragma once

#include <string>

#include "engine/nodes/Node.h"

// A reader without fingers, for pictures and tests. He steps the stage's time himself.
namespace story {

// The button of the first option on show, else the layer of the box that waits for a tap; nothing while none does.
Node* findWaitingControl();
// Waits until a line stands whole or a question is asked, at most a minute, and taps.
void readOn();

}  // namespace story
