// trim_font FONT OUTPUT songs...: keeps only those parts of a sound font that these MIDI files play, which makes the
// game some megabytes smaller. Also takes out the chorus and most of the reverb. When a song begins again, the game
// cuts both off with a click, and they drowned the strings.
//
// In a sound font, the zones of a preset name instruments, and the zones of an instrument name samples. Each of these
// two levels is a list of headers that point to their first zone, and a list of zones that point to their first
// modulator and generator.
#include <algorithm>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <stdexcept>
#include <vector>

#include "engine/sound/Midi.h"

namespace {

constexpr int kChorus = 15, kReverb = 16, kInstrument = 41, kKeyRange = 43, kSample = 53;
constexpr int kMostReverb = 200;  // in thousandths
constexpr size_t kNameSize = 20, kZoneSize = 4, kModulatorSize = 10, kGeneratorSize = 4;
constexpr size_t kPresetSize = 38, kInstrumentSize = 22, kSampleSize = 46;
constexpr size_t kSilenceAfterSample = 46 * 2;
constexpr int kDrumBank = 128, kDrumChannel = 9;

template <class Number>
Number read(const std::string& bytes, size_t at) {
  Number number;
  if (at + sizeof number > bytes.size()) throw std::runtime_error("the font is cut off");
  std::memcpy(&number, &bytes[at], sizeof number);
  return number;
}
template <class Number>
void write(std::string& bytes, size_t at, Number number) {
  std::memcpy(&bytes[at], &number, sizeof number);
}

using Chunks = std::map<std::string, std::string>;

// Collects the chunks of a file by name, also those inside its lists.
void readChunks(const std::string& bytes, size_t at, Chunks& chunks) {
  while (at + 8 <= bytes.size()) {
    std::string name = bytes.substr(at, 4);
    size_t size = read<uint32_t>(bytes, at + 4);
    if (name == "LIST")
      readChunks(bytes.substr(at + 8, size), 4, chunks);
    else
      chunks[name] = bytes.substr(at + 8, size);
    at += 8 + size + size % 2;
  }
}

std::string chunk(const std::string& name, const std::string& content) {
  std::string header(8, '\0');
  std::memcpy(&header[0], name.data(), 4);
  write(header, 4, static_cast<uint32_t>(content.size()));
  return header + content + std::string(content.size() % 2, '\0');
}

using Notes = std::set<int>;

// The presets, instruments or samples that stay in the font. For each old number, it knows the new one and the notes
// that are played.
class Kept {
 public:
  int add(int old, const Notes& notes = {}) {
    _notes[old].insert(notes.begin(), notes.end());
    return _numbers.try_emplace(old, static_cast<int>(_numbers.size())).first->second;
  }
  const Notes& getNotes(int old) const { return _notes.at(old); }
  std::vector<int> inOrder() const {
    std::vector<int> order(_numbers.size());
    for (auto [old, now] : _numbers) order[now] = old;
    return order;
  }

 private:
  std::map<int, int> _numbers;
  std::map<int, Notes> _notes;
};

// True if a zone with these generators plays one of the notes. A zone without a range plays all.
bool isHeard(const std::string& generators, const Notes& notes) {
  for (size_t at = 0; at < generators.size(); at += kGeneratorSize) {
    if (read<uint16_t>(generators, at) != kKeyRange) continue;
    auto first = notes.lower_bound(read<uint8_t>(generators, at + 2));
    return first != notes.end() && *first <= read<uint8_t>(generators, at + 3);
  }
  return true;
}

// Copies the kept headers of a level ("p" or "i") with those of their zones that play one of the notes. What these name
// on the level below is kept, too.
void copyFloor(const Chunks& from, Chunks& to, const std::string& letter, const std::string& headers, size_t headerSize,
               size_t zoneAt, const Kept& kept, int names, Kept& below) {
  const std::string &zones = from.at(letter + "bag"), &modulators = from.at(letter + "mod"),
                    &generators = from.at(letter + "gen"), &old = from.at(headers);
  std::string &newZones = to[letter + "bag"], &newModulators = to[letter + "mod"], &newGenerators = to[letter + "gen"];
  auto beginZone = [&] {
    std::string zone(kZoneSize, '\0');
    write(zone, 0, static_cast<uint16_t>(newGenerators.size() / kGeneratorSize));
    write(zone, 2, static_cast<uint16_t>(newModulators.size() / kModulatorSize));
    newZones += zone;
  };
  auto copyHeader = [&](size_t number) {
    std::string header = old.substr(number * headerSize, headerSize);
    write(header, zoneAt, static_cast<uint16_t>(newZones.size() / kZoneSize));
    to[headers] += header;
  };
  for (int number : kept.inOrder()) {
    copyHeader(number);
    for (int zone = read<uint16_t>(old, number * headerSize + zoneAt),
             end = read<uint16_t>(old, (number + 1) * headerSize + zoneAt);
         zone < end; ++zone) {
      auto part = [&](const std::string& all, size_t size, size_t at) {
        size_t first = read<uint16_t>(zones, zone * kZoneSize + at),
               last = read<uint16_t>(zones, (zone + 1) * kZoneSize + at);
        return all.substr(first * size, (last - first) * size);
      };
      std::string own = part(generators, kGeneratorSize, 0);
      if (!isHeard(own, kept.getNotes(number))) continue;
      beginZone();
      for (size_t at = 0; at < own.size(); at += kGeneratorSize) {
        int kind = read<uint16_t>(own, at), value = read<uint16_t>(own, at + 2);
        if (kind == names) value = below.add(value, kept.getNotes(number));
        if (kind == kChorus) value = 0;
        if (kind == kReverb) value = std::min(value, kMostReverb);
        write(own, at + 2, static_cast<uint16_t>(value));
      }
      newGenerators += own;
      newModulators += part(modulators, kModulatorSize, 2);
    }
  }
  // Each list ends with an entry that only marks the end.
  copyHeader(old.size() / headerSize - 1);
  beginZone();
  newGenerators += std::string(kGeneratorSize, '\0');
  newModulators += std::string(kModulatorSize, '\0');
}

void copySamples(const Chunks& from, Chunks& to, Kept& kept) {
  const std::string &headers = from.at("shdr"), &waves = from.at("smpl");
  constexpr size_t kStart = 20, kEnd = 24, kLoopStart = 28, kLoopEnd = 32, kOtherSide = 42;
  for (size_t i = 0; i < kept.inOrder().size(); ++i) {
    std::string header = headers.substr(kept.inOrder()[i] * kSampleSize, kSampleSize);
    uint32_t start = read<uint32_t>(header, kStart), end = read<uint32_t>(header, kEnd);
    uint32_t moved = static_cast<uint32_t>(to["smpl"].size() / 2) - start;
    for (size_t at : {kStart, kEnd, kLoopStart, kLoopEnd}) write(header, at, read<uint32_t>(header, at) + moved);
    if (int other = read<uint16_t>(header, kOtherSide))
      write(header, kOtherSide, static_cast<uint16_t>(kept.add(other)));
    to["smpl"] += waves.substr(start * 2, (end - start) * 2) + std::string(kSilenceAfterSample, '\0');
    to["shdr"] += header;
  }
  to["shdr"] += headers.substr(headers.size() - kSampleSize);
}

using Program = std::pair<int, int>;  // its bank, and its number in that bank

std::string readFile(const std::string& place) {
  std::ifstream file(place, std::ios::binary);
  return std::string(std::istreambuf_iterator<char>(file), {});
}

std::map<Program, Notes> findNotes(const std::vector<std::string>& songs) {
  constexpr int kNoteOn = 0x90, kProgramChange = 0xC0;
  std::map<Program, Notes> notes = {{{0, 0}, {}}};  // a channel plays this program until it chooses another
  for (const std::string& place : songs) {
    std::string song = readFile(place);
    int programs[16] = {};
    for (const MidiEvent& event : readMidi(song).events) {
      int channel = event.status & 0x0F, kind = event.status & 0xF0;
      if (kind == kProgramChange) programs[channel] = event.byte(0);
      if (kind == kNoteOn) notes[{channel == kDrumChannel ? kDrumBank : 0, programs[channel]}].insert(event.byte(0));
    }
  }
  return notes;
}

std::string trim(const std::string& font, const std::map<Program, Notes>& notes) {
  Chunks from, to;
  readChunks(font, 12, from);
  const std::string& presets = from.at("phdr");
  Kept kept, instruments, samples;
  for (size_t i = 0; i + 1 < presets.size() / kPresetSize; ++i) {
    int program = read<uint16_t>(presets, i * kPresetSize + kNameSize),
        bank = read<uint16_t>(presets, i * kPresetSize + kNameSize + 2);
    if (auto played = notes.find({bank, program}); played != notes.end()) kept.add(static_cast<int>(i), played->second);
  }
  copyFloor(from, to, "p", "phdr", kPresetSize, kNameSize + 4, kept, kInstrument, instruments);
  copyFloor(from, to, "i", "inst", kInstrumentSize, kNameSize, instruments, kSample, samples);
  copySamples(from, to, samples);
  std::string info = "INFO", waves = "sdta" + chunk("smpl", to["smpl"]), lists = "pdta";
  for (const char* name : {"ifil", "isng", "INAM", "ICOP"})
    if (from.contains(name)) info += chunk(name, from[name]);
  for (const char* name : {"phdr", "pbag", "pmod", "pgen", "inst", "ibag", "imod", "igen", "shdr"})
    lists += chunk(name, to[name]);
  return chunk("RIFF", "sfbk" + chunk("LIST", info) + chunk("LIST", waves) + chunk("LIST", lists));
}

}  // namespace

int main(int count, char** words) {
  if (count < 4) {
    std::cerr << "usage: trim_font FONT OUTPUT songs...\n";
    return 1;
  }
  try {
    std::ofstream(words[2], std::ios::binary) << trim(readFile(words[1]), findNotes({words + 3, words + count}));
  } catch (const std::exception& error) {
    std::cerr << words[1] << ": " << error.what() << "\n";
    return 1;
  }
}
