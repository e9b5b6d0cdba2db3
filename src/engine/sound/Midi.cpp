#include "engine/sound/Midi.h"

#include <algorithm>

namespace {

constexpr int kMeta = 0xFF;

// Reads numbers as MIDI files write them. Beyond the end all bytes are 0.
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
  // Reads a number of variable length: seven bits a byte, until a byte lacks the eighth bit.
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

void readTrack(MidiReader track, std::vector<MidiEvent>& events) {
  int tick = 0, status = 0;
  while (!track.isAtEnd()) {
    tick += track.length();
    if (track.peek() & 0x80) status = track.byte();
    bool hasOneByte = (status & 0xE0) == 0xC0;  // a channel's change of instrument, or its pressure
    int kind = status == kMeta ? kMeta << 8 | track.byte() : status;
    size_t size = status >= 0xF0 ? track.length() : hasOneByte ? 1 : 2;
    events.push_back({tick, kind, track.take(size)});
  }
}

}  // namespace

MidiSong readMidi(std::string_view bytes) {
  MidiReader file(bytes);
  file.take(12);
  MidiSong song{std::max(1, file.number(2))};
  while (!file.isAtEnd()) {
    file.take(4);
    readTrack(MidiReader(file.take(file.number(4))), song.events);
  }
  return song;
}
