#include "engine/sound/Scores.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/files/Files.h"
#include "foundation/Log.h"
#include "foundation/ProgramFolder.h"

namespace fs = std::filesystem;

namespace {

const fs::path& getFolder() {
  static const fs::path folder = findProgramData("music");
  return folder;
}

bool chooseSoundFont() {
  static const bool isThere = [] {
    std::string font = getFolder() / "instruments.sf2";
    if (fs::exists(font)) return Mix_SetSoundFonts(font.c_str()) != 0;
    logWarning("no music: {} is missing. Install the package timgm6mb-soundfont and build again", font);
    return false;
  }();
  return isThere;
}

// Reads numbers as MIDI writes them.
class MidiReader {
 public:
  explicit MidiReader(std::string_view bytes) : _bytes(bytes) {}

  bool isAtEnd() const { return _at >= _bytes.size(); }
  int peek() const { return isAtEnd() ? 0 : static_cast<unsigned char>(_bytes[_at]); }
  int byte() {
    int value = peek();
    ++_at;
    return value;
  }
  int number(int bytes) {
    int value = 0;
    while (bytes-- > 0) value = value << 8 | byte();
    return value;
  }
  // Seven bits a byte, until one lacks the eighth.
  int length() {
    int value = 0, next = 0x80;
    while (next & 0x80 && !isAtEnd()) value = value << 7 | ((next = byte()) & 0x7F);
    return value;
  }
  std::string_view take(size_t count) {
    std::string_view taken = _bytes.substr(std::min(_at, _bytes.size()), count);
    _at += count;
    return taken;
  }

 private:
  std::string_view _bytes;
  size_t _at = 0;
};

// Notes the changes of tempo (microseconds a beat, by tick) and gives the track's last tick.
int readTrack(MidiReader track, std::map<int, int>& tempos) {
  int tick = 0, status = 0;
  while (!track.isAtEnd()) {
    tick += track.length();
    if (track.peek() & 0x80) status = track.byte();
    if (status == 0xFF) {
      bool isTempo = track.byte() == 0x51;
      MidiReader event(track.take(track.length()));
      if (isTempo) tempos[tick] = event.number(3);
    } else if (status >= 0xF0) {
      track.take(track.length());
    } else {
      bool hasOneByte = (status & 0xE0) == 0xC0;  // a program or the pressure of a channel
      track.take(hasOneByte ? 1 : 2);
    }
  }
  return tick;
}

}  // namespace

namespace Scores {

std::string find(std::string_view soundName) {
  fs::path place = getFolder() / fs::path(soundName).stem().concat(".mid");
  return fs::exists(place) ? place.string() : std::string();
}

Mix_Music* load(const std::string& place) {
  if (!chooseSoundFont()) return nullptr;
  Mix_Music* music = Mix_LoadMUS(place.c_str());
  if (!music) logError("{}: {}. It stays silent", place, Mix_GetError());
  return music;
}

double countSeconds(std::string_view midi) {
  MidiReader file(midi);
  file.take(12);
  int ticksPerBeat = std::max(1, file.number(2)), end = 0;
  std::map<int, int> tempos = {{0, 500000}};
  while (!file.isAtEnd()) {
    file.take(4);
    end = std::max(end, readTrack(MidiReader(file.take(file.number(4))), tempos));
  }
  double seconds = 0;
  for (auto tempo = tempos.begin(); tempo != tempos.end(); ++tempo) {
    int until = std::next(tempo) == tempos.end() ? end : std::next(tempo)->first;
    seconds += 1e-6 * tempo->second * (until - tempo->first) / ticksPerBeat;
  }
  return seconds;
}

}  // namespace Scores
