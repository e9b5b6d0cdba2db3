#pragma once

#include <SDL_mixer.h>

#include <string>
#include <string_view>

// Music that has no recording. The build makes MIDI files of the scores in assets/sound/music/, and they are played
// with the instruments of a sound font.
namespace Scores {

// Returns the path of the MIDI file for a sound such as "asset/sound/Mus_Club.ogg", or an empty string if it has no
// score.
std::string find(std::string_view soundName);
// Returns true if the sound font is there. Otherwise no score can be loaded, and a warning is logged once.
bool haveInstruments();
struct Song {
  Mix_Music* music = nullptr;
  std::string problem;  // why `music` is null
};
// Loads a MIDI file, ready to be played. This takes about 50 ms.
Song load(const std::string& place);

struct Length {
  double seconds = 0, barSeconds = 0;
};
// Returns how long the music and each of its bars last. `midi` is the content of a MIDI file.
Length measure(std::string_view midi);

}  // namespace Scores
