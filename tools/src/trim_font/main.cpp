// trim_font FONT OUTPUT scores...: keeps what the scores ask for of a sound font, which halves the memory that music takes.
//
// In such a file a preset's zones name instruments, an instrument's zones name samples. Each of the two floors is a list
// of headers that point to their first zone, and zones that point to their first modulator and generator.
#include <cstdint>
#include <cstring>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace {

constexpr int kInstrument = 41, kSample = 53;
constexpr size_t kNameSize = 20, kZoneSize = 4, kModulatorSize = 10, kGeneratorSize = 4;
constexpr size_t kPresetSize = 38, kInstrumentSize = 22, kSampleSize = 46;
constexpr size_t kSilenceAfterSample = 46 * 2;
constexpr int kDrumBank = 128;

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

// The chunks of a file, also of the lists in it, by name.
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

// The old numbers of what is kept, in their new order.
class Kept {
 public:
  int add(int old) { return _numbers.try_emplace(old, static_cast<int>(_numbers.size())).first->second; }
  std::vector<int> inOrder() const {
    std::vector<int> order(_numbers.size());
    for (auto [old, now] : _numbers) order[now] = old;
    return order;
  }

 private:
  std::map<int, int> _numbers;
};

// Copies the kept headers of a floor ("p" or "i") with their zones; what those name on the floor below is kept too.
void copyFloor(const Chunks& from, Chunks& to, const std::string& letter, const std::string& headers, size_t headerSize,
               size_t zoneAt, const std::vector<int>& kept, int names, Kept& below) {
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
  for (int number : kept) {
    copyHeader(number);
    for (int zone = read<uint16_t>(old, number * headerSize + zoneAt),
             end = read<uint16_t>(old, (number + 1) * headerSize + zoneAt);
         zone < end; ++zone) {
      beginZone();
      auto part = [&](const std::string& all, size_t size, size_t at) {
        size_t first = read<uint16_t>(zones, zone * kZoneSize + at), last = read<uint16_t>(zones, (zone + 1) * kZoneSize + at);
        return all.substr(first * size, (last - first) * size);
      };
      std::string own = part(generators, kGeneratorSize, 0);
      for (size_t at = 0; at < own.size(); at += kGeneratorSize)
        if (read<uint16_t>(own, at) == names)
          write(own, at + 2, static_cast<uint16_t>(below.add(read<uint16_t>(own, at + 2))));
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
    if (int other = read<uint16_t>(header, kOtherSide)) write(header, kOtherSide, static_cast<uint16_t>(kept.add(other)));
    to["smpl"] += waves.substr(start * 2, (end - start) * 2) + std::string(kSilenceAfterSample, '\0');
    to["shdr"] += header;
  }
  to["shdr"] += headers.substr(headers.size() - kSampleSize);
}

// The numbers of all instruments in "%%MIDI program 73" and "%%MIDI chordprog 24".
std::set<int> findPrograms(const std::vector<std::string>& scores) {
  std::set<int> programs = {0};  // what a channel begins with
  for (const std::string& score : scores) {
    std::ifstream file(score);
    for (std::string line, mark, word; std::getline(file, line);) {
      int number = 0;
      std::istringstream words(line);
      if (words >> mark >> word >> number && mark == "%%MIDI" && (word == "program" || word == "chordprog"))
        programs.insert(number);
    }
  }
  return programs;
}

std::string trim(const std::string& font, const std::set<int>& programs) {
  Chunks from, to;
  readChunks(font, 12, from);
  const std::string& presets = from.at("phdr");
  std::vector<int> kept;
  for (size_t i = 0; i + 1 < presets.size() / kPresetSize; ++i) {
    int program = read<uint16_t>(presets, i * kPresetSize + kNameSize),
        bank = read<uint16_t>(presets, i * kPresetSize + kNameSize + 2);
    if (bank == 0 ? programs.contains(program) : bank == kDrumBank && program == 0) kept.push_back(static_cast<int>(i));
  }
  Kept instruments, samples;
  copyFloor(from, to, "p", "phdr", kPresetSize, kNameSize + 4, kept, kInstrument, instruments);
  copyFloor(from, to, "i", "inst", kInstrumentSize, kNameSize, instruments.inOrder(), kSample, samples);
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
    std::cerr << "usage: trim_font FONT OUTPUT scores...\n";
    return 1;
  }
  try {
    std::ifstream file(words[1], std::ios::binary);
    std::string font(std::istreambuf_iterator<char>(file), {});
    std::ofstream(words[2], std::ios::binary) << trim(font, findPrograms({words + 3, words + count}));
  } catch (const std::exception& error) {
    std::cerr << words[1] << ": " << error.what() << "\n";
    return 1;
  }
}
