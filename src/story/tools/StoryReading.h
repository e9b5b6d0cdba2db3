#pragma once

#include <string>

#include "engine/nodes/Node.h"

// A reader without fingers, for the keyboard, pictures and tests.
namespace story {

// The button of the first option on show, else the layer of the box that waits for a tap; nothing while none does.
Node* findWaitingControl();
// Taps the box or the caption that waits, unless something covers it. Answers no question.
void tapDialogue();
// Steps the stage's time until a line stands whole or a question is asked, at most a minute, and taps.
void readOn();

}  // namespace story
