// trim_song songs...: makes MIDI files end with their last beat, so that a repeated song goes on in time. abc2midi puts
// the end a twentieth of a beat later.
#include <fstream>
#include <iostream>

#include "engine/sound/Midi.h"

namespace {

constexpr int kEndOfTrack = 0xFF2F;
constexpr size_t kEndOfTrackSize = 3;

// Writes the number into the room of the old one. It fills all of it, even if it needs fewer bytes.
void writeLength(std::string& bytes, size_t from, size_t to, int value) {
  for (size_t at = to; at-- > from; value >>= 7)
    bytes[at] = static_cast<char>((value & 0x7F) | (at + 1 < to ? 0x80 : 0));
}

std::string trim(const std::string& bytes) {
  std::string trimmed = bytes;
  MidiSong song = readMidi(bytes);
  for (size_t i = 1; i < song.events.size(); ++i) {
    const MidiEvent &last = song.events[i - 1], &end = song.events[i];
    if (end.status != kEndOfTrack) continue;
    auto placeOf = [&](const char* byte) { return static_cast<size_t>(byte - bytes.data()); };
    int lastBeat = end.tick - end.tick % song.ticksPerBeat;
    writeLength(trimmed, placeOf(last.data.end()), placeOf(end.data.data()) - kEndOfTrackSize,
                std::max(0, lastBeat - last.tick));
  }
  return trimmed;
}

}  // namespace

int main(int count, char** words) {
  for (int i = 1; i < count; ++i) {
    std::ifstream file(words[i], std::ios::binary);
    std::string song(std::istreambuf_iterator<char>(file), {});
    file.close();
    if (!(std::ofstream(words[i], std::ios::binary) << trim(song)).flush()) {
      std::cerr << words[i] << " can't be written\n";
      return 1;
    }
  }
}
