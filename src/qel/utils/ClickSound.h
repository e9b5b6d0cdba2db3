#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

namespace qelAudio {

// Runs what a click does, and makes it heard: by the sound that the action plays itself, else by that of what it
// opened (`nameClick`), else by the usual one.
void playClick(std::string_view usual, const Callback<void()>& action);
void nameClick(std::string_view id);
// The last one asked for since the last click began; "" when there was none.
const std::string& getLastEffect();

}  // namespace qelAudio
