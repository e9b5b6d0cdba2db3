#pragma once

#include <string>

namespace qelAudio {

// The music that plays, or would if music were on; "" when there is none.
std::string getMusicId();

}  // namespace qelAudio
