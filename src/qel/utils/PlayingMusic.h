#pragma once

#include <string>

namespace qelAudio {

// Returns the id of the music that plays, or that would play if music were on. Returns "" if there is none.
std::string getMusicId();

}  // namespace qelAudio
