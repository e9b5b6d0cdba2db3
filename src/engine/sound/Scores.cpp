#include "engine/sound/Scores.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/files/Files.h"
#include "engine/sound/Midi.h"
#include "foundation/Log.h"
#include "foundation/ProgramFolder.h"

namespace fs = std::filesystem;

namespace {

const fs::path& getFolder() {
  static const fs::path folder = [] {
    fs::path place = findProgramData("music");
    if (!fs::exists(place)) logWarning("no music: {} is missing. The build makes it", place.string());
    return place;
  }();
  return folder;
}

std::string findInstruments() { return getFolder() / "instruments.sf2"; }

}  // namespace

namespace Scores {

std::string find(std::string_view soundName) {
  fs::path place = getFolder() / fs::path(soundName).stem().concat(".mid");
  return fs::exists(place) ? place.string() : std::string();
}

bool haveInstruments() {
  static const bool areThere = [] {
    const std::string font = findInstruments();
    const bool isThere = fs::exists(font);
    if (!isThere) logWarning("no music: {} is missing. Install the package timgm6mb-soundfont and build again", font);
    return isThere;
  }();
  return areThere;
}

Song load(const std::string& place) {
  Mix_SetSoundFonts(findInstruments().c_str());  // the mixer forgets the fonts whenever a loudspeaker is closed
  Song song{Mix_LoadMUS(place.c_str())};
  if (!song.music) song.problem = place + ": " + Mix_GetError();
  return song;
}

Length measure(std::string_view midi) {
  constexpr int kTempo = 0xFF51, kMetre = 0xFF58;
  MidiSong song = readMidi(midi);
  int end = 0;
  double beatsPerBar = 4;
  std::map<int, int> tempos = {{0, 500000}};  // microseconds a beat, by tick
  for (const MidiEvent& event : song.events) {
    end = std::max(end, event.tick);
    if (event.status == kTempo) tempos[event.tick] = event.byte(0) << 16 | event.byte(1) << 8 | event.byte(2);
    if (event.status == kMetre) beatsPerBar = 4.0 * event.byte(0) / (1 << event.byte(1));
  }
  double seconds = 0;
  for (auto tempo = tempos.begin(); tempo != tempos.end(); ++tempo) {
    int until = std::next(tempo) == tempos.end() ? end : std::next(tempo)->first;
    seconds += 1e-6 * tempo->second * (until - tempo->first) / song.ticksPerBeat;
  }
  return {seconds, seconds * beatsPerBar * song.ticksPerBeat / std::max(1, end)};
}

}  // namespace Scores
