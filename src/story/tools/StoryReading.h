#pragma once

#include <string>

#include "engine/nodes/Node.h"

// Reads a story on without a player's fingers.
namespace story {

// Returns the button of the first option on show, or the layer that waits for a tap. Null if nothing waits.
Node* findWaitingControl();
// Taps the box or the caption that waits, unless something covers it. Doesn't answer questions.
void tapDialogue();
// Runs the stage until a line is typed out or a question is asked, for a minute at most, and taps there.
void readOn();

}  // namespace story
