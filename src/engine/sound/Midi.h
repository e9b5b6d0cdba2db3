#pragma once

#include <string_view>
#include <vector>

// A MIDI file's events, track by track. They look into the file's bytes.
struct MidiEvent {
  int tick;
  // What it is. A channel's ends with the channel, as 0x93; the song's own begin with 0xFF, as 0xFF51 for its tempo.
  int status;
  std::string_view data;

  int byte(size_t index) const { return index < data.size() ? static_cast<unsigned char>(data[index]) : 0; }
};

struct MidiSong {
  int ticksPerBeat = 1;
  std::vector<MidiEvent> events;
};

MidiSong readMidi(std::string_view file);
