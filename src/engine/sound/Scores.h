#pragma once

#include <SDL_mixer.h>

#include <string>
#include <string_view>

// Music without a recording. The build makes MIDI of the scores in assets/sound/music/, and takes the
// instruments from a sound font.
namespace Scores {

// The made file for "asset/sound/Mus_Club.ogg"; empty when it has no score.
std::string find(std::string_view soundName);
// Ready to play; nothing, with one line in the log, where there is no sound font. It takes a twentieth of a second.
Mix_Music* load(const std::string& place);

struct Length {
  double seconds = 0, barSeconds = 0;
};
Length measure(std::string_view midi);

}  // namespace Scores
