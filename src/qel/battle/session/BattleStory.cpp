/*
 * Turns the recorded events of a battle into timed lines of text. It goes through the frames in
 * order and picks a sentence by the event's name; events without one are dropped. Names are
 * learned on the way, from "NewPlayer" and "NewUnit", and used in the later lines. Someone whose
 * first event hasn't come yet appears under the bare id.
 */
#include "qel/battle/session/BattleStory.h"

#include <cstdio>
#include <map>

#include "foundation/Format.h"
#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/BattleRecords.h"

namespace {

// Good for one telling: it only refers to the records, which must outlive it, and `tellAll` gives
// its lines away.
class Teller {
 public:
  explicit Teller(const IRecordsProvider& records)
      : _records(records), _interval(fromValue<RecordsMeta>(records.getMetaInformation()).interval) {}

  std::vector<std::string> tellAll() {
    // The last frame counts too, hence `<=`.
    for (int frame = 0; frame <= _records.getTotalFrames(); ++frame)
      for (const IRecordsProvider::Event& event : _records.allRecordsAtFrame(frame)) {
        const std::string line = tell(_records.getTimelines()[event.timeline].id, event.name, event.data);
        if (line.empty()) continue;
        char time[16];
        // The interval is in milliseconds. With 50, frame 247 is told as 12.35. The fixed width
        // keeps the sentences in one column for times below 10000 seconds.
        std::snprintf(time, sizeof time, "%7.2f  ", frame * _interval / 1000.0);
        _lines.push_back(time + line);
      }
    // `_lines` is a member, so without the move it would be copied.
    return std::move(_lines);
  }

 private:
  // Falls back to the id itself, so that a line can be told even for someone unknown.
  std::string nameOf(const std::string& id) const {
    auto known = _names.find(id);
    return known == _names.end() ? id : known->second;
  }

  // Returns "" if the event isn't worth a line.
  std::string tell(const std::string& who, std::string_view event, const Value& data) {
    if (event == "NewPlayer") {
      // The name must be stored before the line is made, as `nameOf` looks it up there. The same
      // holds for "NewUnit" below.
      _names[who] = who + " (" + (data["side"].asInt() ? "left" : "right") + ")";
      return StringFormat("{} begins with {} energy", nameOf(who), data["baseEnergy"].asNumber() / 1000);
    }
    if (event == "NewUnit") {
      const Value& pos = data["pos"];
      // Cells are numbered from 1 in rows of three: a `pos` with 2 and 1 in its last two places
      // gives (2 - 1) * 3 + 1 = 4.
      const int64_t cell = (pos[1].asInt() - 1) * 3 + pos[2].asInt();
      _names[who] = StringFormat("{} ({} {})", data["proto"], data["side"].asInt() ? "left" : "right", cell);
      return StringFormat("{} enters with {} health", nameOf(who), data["hp"]);
    }
    // A battle with a single wave gets no line for it; the event then falls through to the empty
    // result at the end.
    if (event == "WaveComing" && data["num"].asInt() > 1)
      return StringFormat("{}: wave {} of {}", nameOf(who), data["idx"], data["num"]);
    if (event == "GoFighting") return "the fight is open";
    if (event == "NewTurn")
      return StringFormat("round {}: the turn of {}", data["round"], nameOf(data["player"].asText()));
    if (event == "BeginCombo") return StringFormat("{} begins a combo", nameOf(who));
    if (event == "EndCombo") return StringFormat("{} ends the combo", nameOf(who));
    if (event == "ComboEffect") return StringFormat("{} earns {}", nameOf(who), data["ruleId"]);
    if (event == "ComboAborted") return StringFormat("the combo of {} is broken", nameOf(who));
    if (event == "BeginSkill") {
      // Some skills are recorded without a target, and the sentence must then end early.
      if (!data.has("target")) return StringFormat("{} uses {}", nameOf(who), data["skill"]);
      return StringFormat("{} uses {} on {}", nameOf(who), data["skill"], nameOf(data["target"].asText()));
    }
    if (event == "Hurt" || event == "Reflected") return tellHurt(who, data);
    // Healing that had no effect isn't told.
    if (event == "Cured" || event == "Absorb")
      return data["eft"].asInt() ? StringFormat("{} is healed by {}, has {}", nameOf(who), data["eft"], data["val"])
                                 : "";
    // A buff with nothing to display falls through and isn't told.
    if (event == "AddBuff" && data["display"].isOn())
      return StringFormat("{} gets {}", nameOf(who), tellDisplay(data["display"]));
    if (event == "Died")
      return StringFormat("{} falls{}", nameOf(who), data["revive"].asFlag() ? " and will come back" : "");
    if (event == "Revived") return StringFormat("{} comes back with {} health", nameOf(who), data["hp"]);
    if (event == "Left") return StringFormat("{} runs away", nameOf(who));
    if (event == "Transfigure") return StringFormat("{} changes to {}", nameOf(who), data["figure"]);
    if (event == "Finish")
      return StringFormat("the end: {} ({})", data["result"].asInt() == 1 ? "left has won" : "right has won",
                          data["reason"]);
    return "";
  }

  // Starts with the loss and what is left, then adds a note for each thing that is set, in a fixed
  // order: "H001 (left 4) loses 120, has 880, critical, 30 held by shields". The shield note
  // depends on the key being there, not on its value.
  std::string tellHurt(const std::string& who, const Value& data) const {
    std::string line = StringFormat("{} loses {}, has {}", nameOf(who), data["eft"], data["val"]);
    if (data["crit"].asFlag()) line += ", critical";
    if (data["block"].asFlag()) line += ", blocked";
    if (data["immune"].asFlag()) line += ", immune";
    if (data.has("shldCost")) line += StringFormat(", {} held by shields", data["shldCost"]);
    if (data["reason"].isOn()) line += StringFormat(" [{}]", data["reason"]);
    return line;
  }

  // Takes one name or a list of them: "A" stays "A", and a list of "A" and "B" becomes "A + B".
  static std::string tellDisplay(const Value& display) {
    if (!display.isList()) return display.asText();
    std::string text;
    for (const Value& name : display.items()) text += (text.empty() ? "" : " + ") + name.asText();
    return text;
  }

  const IRecordsProvider& _records;
  int _interval;
  std::map<std::string, std::string> _names;
  std::vector<std::string> _lines;
};

}  // namespace

std::vector<std::string> tellBattle(const IRecordsProvider& records) { return Teller(records).tellAll(); }
