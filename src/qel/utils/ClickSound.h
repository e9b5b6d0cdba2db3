#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

namespace qelAudio {

// Runs the action of a click and makes the click heard. If the action plays no sound itself, the one that `nameClick`
// has named meanwhile is played, or else `usual`.
void playClick(std::string_view usual, const Callback<void()>& action);
// Names the sound of the click whose action is running, for instance after the kind of view that it opens.
void nameClick(std::string_view id);
// Returns the id of the last sound effect that was asked for since the last click began, or "" if there was none.
const std::string& getLastEffect();

}  // namespace qelAudio
