/*
 * Converts the records whose plain data isn't a map of fields, and checks whole recordings against
 * the record structs. The check walks from timeline to keyframe to event, looks up the event's
 * name in a table of rules, and compares its data with the fields that the struct's own
 * visitFields lists. A changed struct therefore changes its check too. Problems travel upwards as
 * text, with "" for none, and the first one ends the walk.
 */
#include "qel/battle/core/records/BattleRecords.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "foundation/Format.h"

// [3000, 250] gives a speed of 250, [3000, "pause"] sets isPaused, and [3000] leaves both unset.
SynERecord SynERecord::fromValue(const Value& data) {
  SynERecord record{data[0].asNumber(), {}, data[1].text() == "pause"};
  if (data[1].isNumber()) record.speed = data[1].asNumber();
  return record;
}

// The second place holds either "pause" or the speed. A paused record loses its speed here.
Value SynERecord::toValue() const {
  Value data = Value::list({energy});
  if (isPaused)
    data.add("pause");
  else if (speed)
    data.add(*speed);
  return data;
}

// The leading :: is needed, since inside the struct the plain name would find the member function
// and not the template.
FillHCardRecord FillHCardRecord::fromValue(const Value& data) { return {::fromValue<std::vector<Slot>>(data)}; }
Value FillHCardRecord::toValue() const { return ::toValue(slots); }

RmHCardRecord RmHCardRecord::fromValue(const Value& data) {
  if (data.isList()) return {::fromValue<std::vector<std::string>>(data)};
  return {{data.asText()}};
}
// One id is written as bare text; none or several become a list. fromValue() takes both forms.
Value RmHCardRecord::toValue() const { return ids.size() == 1 ? Value(ids[0]) : ::toValue(ids); }

namespace {

// Each type is one bit, so that a rule can allow several types at once.
enum Lines { kMain = 1, kPlayer = 2, kUnit = 4, kEnvironment = 8, kGuide = 16 };

// Returns what is wrong with a value that should hold a T, or "" if it fits.
template <class T>
std::string misfit(const Value& value, const std::string& name) {
  auto expect = [&](bool isRight, const char* kind) {
    return isRight ? std::string() : StringFormat("\"{}\" should be {}", name, kind);
  };
  // The order of the branches matters: a Value member accepts anything, and bool has to come
  // before the integral types, as it is one of them.
  if constexpr (std::is_same_v<T, Value>)
    return "";
  else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Name>)
    return expect(value.isText(), "a text");
  else if constexpr (std::is_same_v<T, bool>)
    return expect(value.getKind() == Value::Kind::kFlag, "a flag");
  else if constexpr (std::is_integral_v<T>)
    return expect(value.getKind() == Value::Kind::kInteger, "a whole number");
  else if constexpr (std::is_floating_point_v<T>)
    return expect(value.isNumber(), "a number");
  else if constexpr (fields::IsOptional<T>::value)
    return misfit<typename T::value_type>(value, name);
  else if constexpr (fields::IsList<T>::value || fields::IsArray<T>::value) {
    // Every item is checked under the list's own name, and the first misfit is kept. The length
    // isn't compared, not even for an array.
    std::string problem = expect(value.isList(), "a list");
    for (const Value& item : value.items())
      if (problem.empty()) problem = misfit<typename T::value_type>(item, name);
    return problem;
  } else if constexpr (fields::IsMap<T>::value) {
    // Only the kind is checked here, not the values in the map.
    return expect(value.isMap(), "a map");
  } else {
    std::string problem = expect(value.isMap(), "a map");
    std::vector<std::string_view> known;
    // This default object is there only to let visitFields show the type of each member; its
    // values aren't used.
    const T data{};
    T::visitFields(data, [&](const char* field, const auto& member, Need need = kOptional) {
      known.push_back(field);
      if (!problem.empty()) return;
      const Value& found = value[field];
      // A misfit deep inside is reported with the innermost field's name. A missing field is a
      // problem only if it is required.
      if (!found.isNothing())
        problem = misfit<std::remove_cvref_t<decltype(member)>>(found, field);
      else if (need == kRequired)
        problem = StringFormat("no \"{}\"", field);
    });
    // Fields that the struct doesn't list are problems as well, so a misspelt optional field
    // doesn't pass unnoticed.
    for (const Value::Entry& entry : value.entries())
      if (problem.empty() && std::find(known.begin(), known.end(), entry.key) == known.end())
        problem = StringFormat("unknown field \"{}\"", entry.key);
    return problem;
  }
}

// The records with their own branch have no visitFields, so the general check wouldn't compile for
// them. A new record of that sort needs a branch here too.
template <class Record>
std::string misfitRecord(const Value& data) {
  if constexpr (std::is_same_v<Record, SynERecord>) {
    const bool isRight =
        data.isList() && data[0].isNumber() && (data.size() == 1 || data[1].isNumber() || data[1].text() == "pause");
    return isRight ? "" : "should be [energy, speed or \"pause\"]";
  } else if constexpr (std::is_same_v<Record, FillHCardRecord>) {
    return misfit<std::vector<FillHCardRecord::Slot>>(data, "slots");
  } else if constexpr (std::is_same_v<Record, RmHCardRecord>) {
    return data.isText() || data.isList() ? "" : "should be a card id or a list of them";
  } else if constexpr (std::is_same_v<Record, UpdateRefreshChancesRecord>) {
    return misfit<int>(data, "data");
  } else if constexpr (std::is_same_v<Record, DropRecord>) {
    return data.isList() ? "" : "should be a list of items";
  } else {
    // recordData() turns an empty map into nothing, so an event may come without "d". Read as an
    // empty map, it passes if no field is required; otherwise the first required field is reported
    // as missing.
    return misfit<Record>(data.isNothing() ? Value::map() : data, "data");
  }
}

// The function pointer hides the record's type, so that checks for different structs fit into one
// table.
struct EventRule {
  std::string_view event;
  int lines;
  std::string (*misfit)(const Value& data);
};

template <class Record>
constexpr EventRule rule(int lines) {
  return {Record::kEvent, lines, &misfitRecord<Record>};
}

// An event that isn't listed here is refused on main, player and unit timelines, so each new
// record needs its line. Buff events may stand on units and on players.
constexpr EventRule kRules[] = {
    rule<SyncTimeRecord>(kMain),
    rule<GoFightingRecord>(kMain),
    rule<NewTurnRecord>(kMain),
    rule<FinishRecord>(kMain),
    rule<NewPlayerRecord>(kPlayer),
    rule<SynERecord>(kPlayer),
    rule<BeginComboRecord>(kPlayer),
    rule<EndComboRecord>(kPlayer),
    rule<ComboRecord>(kPlayer),
    rule<ComboEffectRecord>(kPlayer),
    rule<AbortingComboRecord>(kPlayer),
    rule<AbortComboSuccessRecord>(kPlayer),
    rule<ComboAbortedRecord>(kPlayer),
    rule<StartComboCDRecord>(kPlayer),
    rule<EndComboCDRecord>(kPlayer),
    rule<StartSpawnCDRecord>(kPlayer),
    rule<EndSpawnCDRecord>(kPlayer),
    rule<FillHCardRecord>(kPlayer),
    rule<RmHCardRecord>(kPlayer),
    rule<TrgtRecord>(kPlayer),
    rule<WaveComingRecord>(kPlayer),
    rule<WaveEnteredRecord>(kPlayer),
    rule<ThreatenRecord>(kPlayer),
    rule<UpdateRefreshChancesRecord>(kPlayer),
    rule<NewUnitRecord>(kUnit),
    rule<FillSCardRecord>(kUnit),
    rule<SCardStatRecord>(kUnit),
    rule<BeginSkillRecord>(kUnit),
    rule<EndSkillRecord>(kUnit),
    rule<AddRoleRecord>(kUnit),
    rule<DelRoleRecord>(kUnit),
    rule<PerformRecord>(kUnit),
    rule<SpeakRecord>(kUnit),
    rule<PlayVFXRecord>(kUnit),
    rule<FlameRecord>(kUnit),
    rule<GrabRecord>(kUnit),
    rule<HurtRecord>(kUnit),
    rule<ReflectedRecord>(kUnit),
    rule<CuredRecord>(kUnit),
    rule<AbsorbRecord>(kUnit),
    rule<AddBuffRecord>(kUnit | kPlayer),
    rule<ClrBuffRecord>(kUnit | kPlayer),
    rule<ClrBuffsRecord>(kUnit | kPlayer),
    rule<SynRpRecord>(kUnit),
    rule<RefreshRecord>(kUnit),
    rule<DropRecord>(kUnit),
    rule<TransfigureRecord>(kUnit),
    rule<DiedRecord>(kUnit),
    rule<RevivedRecord>(kUnit),
    rule<LeftRecord>(kUnit),
};

// Returns 0 for an unknown type, which no known type uses.
int linesOfType(std::string_view type) {
  if (type == kMainTimeline) return kMain;
  if (type == kPlayerTimeline) return kPlayer;
  if (type == kUnitTimeline) return kUnit;
  if (type == kEnvironmentTimeline) return kEnvironment;
  if (type == kGuideTimeline) return kGuide;
  return 0;
}

// Checks one event. `isFirst` makes sure that players and units are introduced before anything
// else happens to them.
std::string problemOfEvent(int line, const Value& event, bool isFirst) {
  const std::string_view name = event["e"].text();
  if (line & (kGuide | kEnvironment)) return "";
  if (isFirst && line == kPlayer && name != NewPlayerRecord::kEvent) return "a player's first event is \"NewPlayer\"";
  if (isFirst && line == kUnit && name != NewUnitRecord::kEvent) return "a unit's first event is \"NewUnit\"";
  for (const EventRule& rule : kRules)
    if (rule.event == name)
      return rule.lines & line ? rule.misfit(event["d"]) : "doesn't belong on a timeline of this type";
  return "is no event that the battle scene knows";
}

}  // namespace

// The timelines are checked one after the other, so the problem returned needn't be the earliest
// in battle time.
std::string checkRecords(const Value& records) {
  std::string problem = misfit<RecordsMeta>(records["meta"], "meta");
  // Recordings without "meta" are let through; the misfit counts only if it is there.
  if (!problem.empty() && records.has("meta")) return "meta: " + problem;
  for (const Value::Entry& timeline : records["timelines"].entries()) {
    const int line = linesOfType(timeline.value["type"].text());
    if (!line) return StringFormat("timeline {}: unknown type \"{}\"", timeline.key, timeline.value["type"]);
    // Counts for the whole timeline and not for each keyframe. A timeline without events passes.
    bool isFirst = true;
    for (const Value& keyframe : timeline.value["keyframes"].items()) {
      for (const Value& event : keyframe["evts"].items()) {
        problem = problemOfEvent(line, event, isFirst);
        // Gives a text such as: frame 4, left.2, Hurt: no "raw".
        if (!problem.empty())
          return StringFormat("frame {}, {}, {}: {}", keyframe["f"], timeline.key, event["e"], problem);
        isFirst = false;
      }
    }
  }
  return "";
}
