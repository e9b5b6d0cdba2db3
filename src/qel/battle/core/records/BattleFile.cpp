/*
 * Keeps a battle as a text of setup, inputs and course, and fights it again to see whether it
 * still runs the same way. `record` and `compare` both go through `play`, which steps a new
 * simulator and hands over a checkpoint at regular frames and at the end. `record` stores these
 * checkpoints, while `compare` holds each against the stored one and stops at the first
 * difference. Checksum and digest decide whether two checkpoints differ; the shown values serve to
 * describe how.
 */
#include "qel/battle/core/records/BattleFile.h"

#include <algorithm>
#include <cstdio>

#include "foundation/Digest.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/records/BattleRecorder.h"

namespace {

constexpr std::string_view kShown[] = {"hp", "shield", "rp", "energy"};

// Collects the state's real numbers whose names are in `kShown`, filed under the object entered
// last. Integers are skipped, and an object without a shown field gets no entry.
class ShownState : public StateVisitor {
 public:
  explicit ShownState(std::map<std::string, std::map<std::string, double>>& objects) : _objects(objects) {}
  void enter(const std::string& object) override { _object = object; }

 private:
  void visitReal(const char* field, double value) override {
    if (std::find(std::begin(kShown), std::end(kShown), field) != std::end(kShown)) _objects[_object][field] = value;
  }
  void visitInteger(const char*, int64_t) override {}

  std::map<std::string, std::map<std::string, double>>& _objects;
  std::string _object;
};

// Writes the value as JSON. If it is too long for a line, each of its parts gets a line of its own. So do the parts'
// parts, but only `depth` levels deep.
void writeLines(const Value& value, int depth, std::string& text) {
  const std::string line = writeJson(value);
  // The length is that of the whole value on one line, so short values stay together however deep
  // they are nested.
  if (depth == 0 || line.size() < 100) {
    text += line;
    return;
  }
  const bool isMap = value.isMap();
  text += isMap ? "{\n" : "[\n";
  for (size_t i = 0; i < value.size(); ++i) {
    if (isMap) text += writeJson(value.entries()[i].key) + ": ";
    writeLines(isMap ? value.entries()[i].value : value[i], depth - 1, text);
    text += i + 1 < value.size() ? ",\n" : "\n";
  }
  text += isMap ? "}" : "]";
}

// Condenses what the recorder was told into a checksum of text lines. `endFrame` itself is left
// out: the next checkpoint starts there, so no frame is counted twice.
std::string digestRecords(const BattleRecorder& recorder, int firstFrame, int endFrame) {
  const auto& timelines = recorder.getTimelines();
  std::string told;
  for (int frame = firstFrame; frame < endFrame; ++frame) {
    for (int line : recorder.allNewTimelinesAtFrame(frame))
      told += timelines[line].id + ' ' + timelines[line].type + '\n';
    for (const auto& [line, name, data] : recorder.allRecordsAtFrame(frame))
      told += StringFormat("{} {} {} {}\n", frame, timelines[line].id, name, writeJson(data));
  }
  return std::to_string(crc32(told));
}

// Names the first difference it finds: an object that is gone, a changed value, then a new object.
// Only if the shown values all agree does the checksum tell which of the two general answers fits.
std::string differenceBetween(const BattleFile::Checkpoint& is, const BattleFile::Checkpoint& was) {
  for (const auto& [object, fields] : was.objects) {
    const auto found = is.objects.find(object);
    if (found == is.objects.end()) return StringFormat("{} is gone", object);
    for (const auto& [field, value] : fields)
      if (found->second.at(field) != value)
        return StringFormat("{} {} is {}, was {}", object, field, found->second.at(field), value);
  }
  for (const auto& [object, fields] : is.objects)
    if (!was.objects.count(object)) return StringFormat("{} is new", object);
  return is.checksum == was.checksum ? "all stands as it did, but the scene was told something else"
                                     : "health, shields, rage and energy are the same, but something else differs";
}

}  // namespace

BattleFile BattleFile::read(std::string_view text, std::string& problem) {
  BattleFile file;
  if (text.starts_with('#')) {
    const size_t end = std::min(text.find('\n'), text.size());
    // Skips the "# " that `write` puts in front. For "# abc" and a line break, `end` is 5 and the
    // comment is the 3 characters from index 2. The inner minimum keeps a lone "#" within range
    // and gives an empty comment.
    file.comment = text.substr(std::min<size_t>(2, end), end - std::min<size_t>(2, end));
    text.remove_prefix(end);
  }
  const Value data = parseJson(text, &problem);
  // With text that can't be parsed, the caller gets a file that holds the comment at most, and the
  // reason in `problem`.
  if (!problem.empty()) return file;
  file.setup = ::fromValue<BattleSetup>(data["setup"]);
  if (!file.setup.playerA || !file.setup.playerB) problem = "no \"setup\" with two players";
  file.inputs = data["inputs"];
  file.course = ::fromValue<std::vector<Checkpoint>>(data["course"]);
  return file;
}

std::string BattleFile::write() const {
  std::string text = "# " + comment + "\n{\n\"setup\": ";
  writeLines(::toValue(setup), 5, text);
  text += ",\n\"inputs\": ";
  writeLines(inputs, 1, text);
  text += ",\n\"course\": ";
  writeLines(::toValue(course), 1, text);
  return text + "\n}\n";
}

BattleFile::Checkpoint BattleFile::takeCheckpoint(const BattleSimulator& simulator, const BattleRecorder& recorder,
                                                  int lastFrame) {
  Checkpoint checkpoint;
  checkpoint.frame = simulator.getFrame();
  // Room for 16 hexadecimal digits, enough for 64 bits, and the closing zero.
  char checksum[17];
  std::snprintf(checksum, sizeof checksum, "%016llx", static_cast<unsigned long long>(simulator.getChecksum()));
  checkpoint.checksum = checksum;
  checkpoint.told = digestRecords(recorder, lastFrame, checkpoint.frame);
  ShownState shown(checkpoint.objects);
  simulator.getLogic().visitState(shown);
  return checkpoint;
}

template <class F>
void BattleFile::play(const SkillLibrary& library, F&& atCheckpoint) const {
  // Declared before the simulator, which is given its address, and so destroyed after it.
  BattleRecorder recorder;
  BattleSimulator simulator(setup, library);
  simulator.setBattleRecorder(&recorder);
  // The inputs must be queued before the first step, as each is taken when its frame comes.
  simulator.getInputManager().restoreInputs(inputs);
  int lastFrame = 0;
  for (bool isRunning = true; isRunning;) {
    isRunning = simulator.step();
    // The end of the battle always gets a checkpoint, even between two regular ones. Skipped steps
    // leave `lastFrame` alone, so the next digest covers them too.
    if (isRunning && simulator.getFrame() % kFramesBetweenCheckpoints != 0) continue;
    if (!atCheckpoint(takeCheckpoint(simulator, recorder, lastFrame))) return;
    lastFrame = simulator.getFrame();
  }
}

void BattleFile::record(const SkillLibrary& library) {
  // Emptied first, so that recording again replaces the old course instead of adding to it.
  course.clear();
  play(library, [this](Checkpoint checkpoint) {
    course.push_back(std::move(checkpoint));
    return true;
  });
}

std::string BattleFile::compare(const SkillLibrary& library) const {
  std::string difference;
  size_t next = 0;
  play(library, [&](const Checkpoint& is) {
    // The stored course has run out, yet the battle has produced another checkpoint.
    if (next == course.size()) {
      difference = StringFormat("frame {}: the battle goes on, it was over", is.frame);
      return false;
    }
    const Checkpoint& was = course[next++];
    if (is.frame != was.frame)
      difference = StringFormat("frame {}: the battle is over, it went on", std::min(is.frame, was.frame));
    else if (is.checksum != was.checksum || is.told != was.told)
      difference = StringFormat("frame {}: {}", is.frame, differenceBetween(is, was));
    // Returning false ends the replay, so the result describes the earliest difference and not
    // what follows from it.
    return difference.empty();
  });
  // Reached when each checkpoint matched but the battle ended before the stored course did. The
  // frame is that of the first stored checkpoint left over.
  if (difference.empty() && next < course.size())
    return StringFormat("frame {}: the battle is over, it went on", course[next].frame);
  return difference;
}
