#pragma once

#include <string_view>
#include <vector>

// An event of a MIDI file. Its data points into the file's bytes, which have to be kept.
struct MidiEvent {
  int tick;
  // The kind of event. For an event of a channel the last hex digit is the channel, as in 0x93. Events of the whole
  // song begin with 0xFF, such as 0xFF51 for its tempo.
  int status;
  std::string_view data;

  int byte(size_t index) const { return index < data.size() ? static_cast<unsigned char>(data[index]) : 0; }
};

struct MidiSong {
  int ticksPerBeat = 1;
  // All events, track by track.
  std::vector<MidiEvent> events;
};

MidiSong readMidi(std::string_view file);
