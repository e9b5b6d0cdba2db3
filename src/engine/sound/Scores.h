#pragma once

#include <SDL_mixer.h>

#include <string>
#include <string_view>

// Music without a recording. The build makes MIDI of the scores in assets/sound/music/, and takes the
// instruments from a sound font.
namespace Scores {

// The made file for "asset/sound/Mus_Club.ogg"; empty when it has no score.
std::string find(std::string_view soundName);
// Without them, which one line in the log tells, nothing can be loaded.
bool haveInstruments();
struct Song {
  Mix_Music* music = nullptr;
  std::string problem;  // why there is none
};
// Ready to play. It takes a twentieth of a second.
Song load(const std::string& place);

struct Length {
  double seconds = 0, barSeconds = 0;
};
Length measure(std::string_view midi);

}  // namespace Scores
