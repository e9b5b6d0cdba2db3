#include "engine/sound/Tones.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <numbers>
#include <optional>
#include <vector>

#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "foundation/Split.h"

namespace {

constexpr int kRate = 22050;
// A note sounds for this many times its own length, and so rings on under the next ones.
constexpr float kRingOut = 1.6f;

struct Note {
  bool isNoise = false;
  float from = 0, to = 0, seconds = 0;
};

struct Tone {
  std::vector<std::string> words;
  std::string notes;
  float volume;
};

std::optional<Note> parseNote(std::string_view text) {
  Note note;
  if (text.starts_with('~')) {
    note.isNoise = true;
    text.remove_prefix(1);
  }
  const char* end = text.data() + text.size();
  auto [afterFrom, error] = std::from_chars(text.data(), end, note.from);
  if (error != std::errc()) return std::nullopt;
  note.to = note.from;
  if (afterFrom < end && *afterFrom == '>') {
    auto [afterTo, wrong] = std::from_chars(afterFrom + 1, end, note.to);
    if (wrong != std::errc()) return std::nullopt;
    afterFrom = afterTo;
  }
  float milliseconds = 0;
  if (afterFrom == end || *afterFrom != ':') return std::nullopt;
  auto [last, wrong] = std::from_chars(afterFrom + 1, end, milliseconds);
  if (wrong != std::errc() || last != end || milliseconds <= 0 || milliseconds > 5000) return std::nullopt;
  if (note.from < 20 || note.to < 20) return std::nullopt;
  note.seconds = milliseconds / 1000;
  return note;
}

// Adds a note, which is a soft bell with a few overtones or a hiss. It starts quickly and fades slowly.
void addNote(std::vector<float>& samples, size_t start, const Note& note) {
  size_t count = static_cast<size_t>(note.seconds * kRingOut * kRate);
  samples.resize(std::max(samples.size(), start + count));
  float phase = 0, smooth = 0;
  uint32_t noise = 1;
  for (size_t i = 0; i < count; ++i) {
    float done = static_cast<float>(i) / static_cast<float>(count);
    float frequency = note.from * std::pow(note.to / note.from, std::min(1.f, done * kRingOut));
    float loudness = std::min(1.f, static_cast<float>(i) / 60.f) * std::exp(-5 * done) * (1 - done);
    float value;
    if (note.isNoise) {
      noise = noise * 1664525 + 1013904223;
      float step = std::min(1.f, 2 * std::numbers::pi_v<float> * frequency / kRate);
      smooth += step * (static_cast<float>(noise >> 8) / 8388608.f - 1 - smooth);
      value = 1.5f * smooth;
    } else {
      phase += 2 * std::numbers::pi_v<float> * frequency / kRate;
      value = 0.75f * std::sin(phase) + 0.2f * std::sin(2 * phase) + 0.1f * std::sin(3.01f * phase);
    }
    samples[start + i] += loudness * value;
  }
}

std::string asWav(const std::vector<float>& samples, float volume) {
  std::vector<int16_t> pcm;
  for (float sample : samples) pcm.push_back(static_cast<int16_t>(32000 * std::clamp(sample * volume, -1.f, 1.f)));
  auto bytes = static_cast<uint32_t>(pcm.size() * 2);
  struct Header {
    char riff[4] = {'R', 'I', 'F', 'F'};
    uint32_t size;
    char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t isPcm = 1, channels = 1;
    uint32_t rate = kRate, bytesPerSecond = kRate * 2;
    uint16_t bytesPerSample = 2, bits = 16;
    char data[4] = {'d', 'a', 't', 'a'};
    uint32_t dataSize;
  } header{.size = 36 + bytes, .dataSize = bytes};
  std::string wav(sizeof header + bytes, '\0');
  std::memcpy(wav.data(), &header, sizeof header);
  std::memcpy(wav.data() + sizeof header, pcm.data(), bytes);
  return wav;
}

std::vector<Tone>& tones() {
  static std::vector<Tone> instance;
  return instance;
}

void readTones(const std::string& name) {
  XmlFile file;
  if (!file.load(name)) return;
  for (pugi::xml_node line : file.getRoot().children("Tone")) {
    file.expectOnly(line, {"words", "notes", "volume"});
    Tone tone{split(line.attribute("words").value(), " "), line.attribute("notes").value(),
              file.readNumber(line, "volume", 0.5f)};
    std::vector<std::string> notes = split(tone.notes, " ");
    if (!std::all_of(notes.begin(), notes.end(), [](const std::string& note) { return parseNote(note).has_value(); }))
      file.complain(line, "notes are written \"880:60 600>200:120 ~3000:80\"");
    tones().push_back(std::move(tone));
  }
}

}  // namespace

namespace Tones {

std::string find(std::string_view soundName) {
  if (tones().empty())
    for (const std::string& name : Files::listWithAdditions("asset/sound/tones.xml")) readTones(name);
  for (const Tone& tone : tones())
    for (const std::string& word : tone.words)
      if (soundName.find(word) != std::string_view::npos) return render(tone.notes, tone.volume);
  return {};
}

void forgetAll() { tones().clear(); }

std::string render(std::string_view notes, float volume) {
  std::vector<float> samples;
  float start = 0;
  for (const std::string& text : split(notes, " ")) {
    auto note = parseNote(text);
    if (!note) return {};
    addNote(samples, static_cast<size_t>(start * kRate), *note);
    start += note->seconds;
  }
  return asWav(samples, volume);
}

}  // namespace Tones
