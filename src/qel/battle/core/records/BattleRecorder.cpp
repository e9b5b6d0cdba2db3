/*
 * Keeps a battle's events in one list sorted by frame, in which each event names its timeline by
 * index. Timelines are only appended, so an index stays good until the recorder is started again
 * or restored, and a timeline has to be open before its first event. Live events enter through
 * add(), which finds their place in the list. Dumping regroups the list by timeline and frame, and
 * restoring merges those groups back into a single order.
 */
#include "qel/battle/core/records/BattleRecorder.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Format.h"

void BattleRecorder::startRecording(Value meta) {
  *this = BattleRecorder();
  _meta = std::move(meta);
  // From here on frame 0 counts as recorded, even if gotoFrame() is never called. With the default
  // of -1, a dump would leave out the events of frame 0.
  _maxFrame = 0;
}

// Going back doesn't shorten the recording: after frames 10 and 4, _maxFrame is still 10. An event
// recorded ahead of _maxFrame stays out of dumps until this method reaches its frame.
void BattleRecorder::gotoFrame(int frame) {
  _currentFrame = frame;
  _maxFrame = std::max(_maxFrame, frame);
}

int BattleRecorder::newTimelineAtFrame(std::string_view objectId, int frame, std::string_view type) {
  const int index = static_cast<int>(_timelines.size());
  // A duplicate id leaves the index map as it was, and the throw comes before _timelines changes,
  // so both stay in step.
  if (!_timelineIndex.try_emplace(std::string(objectId), index).second)
    throw std::logic_error(StringFormat("the timeline \"{}\" is open already", objectId));
  _timelines.push_back({std::string(objectId), std::string(type), frame, frame});
  return index;
}

int BattleRecorder::findTimeline(std::string_view objectId) const {
  const auto found = _timelineIndex.find(std::string(objectId));
  return found == _timelineIndex.end() ? -1 : found->second;
}

void BattleRecorder::recordEventAtFrame(int timeline, int frame, std::string_view event, Value data) {
  add(makeEntry(frame, timeline, event, std::move(data)));
}

// An entry holds only a view of its name, so the text has to live elsewhere. The nodes of a
// std::set don't move when it grows, which keeps earlier views valid.
BattleRecorder::Entry BattleRecorder::makeEntry(int frame, int timeline, std::string_view name, Value data) {
  auto kept = _eventNames.find(name);
  if (kept == _eventNames.end()) kept = _eventNames.emplace(name).first;
  return {frame, timeline, *kept, std::make_unique<DataOf<Value>>(std::move(data))};
}

// Throws for the -1 that findTimeline() gives for an unknown object, and for an event before its
// timeline's start. Both checks come before any change.
void BattleRecorder::add(Entry entry) {
  if (entry.timeline < 0 || entry.timeline >= static_cast<int>(_timelines.size()))
    throw std::logic_error(StringFormat("no timeline for the event \"{}\"", entry.name));
  Timeline& line = _timelines[entry.timeline];
  if (entry.frame < line.start)
    throw std::logic_error(StringFormat("the timeline \"{}\" starts after the event \"{}\"", line.id, entry.name));
  line.ended = std::max(line.ended, entry.frame);
  // Events mostly come in rising frames and go to the end. A late one goes behind those of its own
  // frame: with frames 3, 5, 5, 8, a new 5 lands just before the 8, so the order of recording
  // holds within a frame.
  const bool isLatest = _entries.empty() || _entries.back().frame <= entry.frame;
  const auto place = isLatest ? _entries.end() : std::ranges::upper_bound(_entries, entry.frame, {}, &Entry::frame);
  _entries.insert(place, std::move(entry));
}

std::vector<int> BattleRecorder::allNewTimelinesAtFrame(int frame) const {
  std::vector<int> opened;
  for (size_t i = 0; i < _timelines.size(); ++i)
    if (_timelines[i].start == frame) opened.push_back(static_cast<int>(i));
  return opened;
}

std::vector<IRecordsProvider::Event> BattleRecorder::allRecordsAtFrame(int frame) const {
  // The binary search relies on _entries being sorted by frame. The data of each event is
  // converted anew on every call.
  const auto entries = std::ranges::equal_range(_entries, frame, {}, &Entry::frame);
  std::vector<Event> events;
  events.reserve(entries.size());
  for (const Entry& entry : entries) events.push_back({entry.timeline, entry.name, entry.data->get()});
  return events;
}

// Returns the list of keyframes of each timeline.
std::vector<Value> BattleRecorder::dumpKeyframes() const {
  std::vector<Value> keyframes(_timelines.size(), Value::list());
  std::vector<std::vector<Value>> events(_timelines.size());  // the events of one frame, by timeline
  std::unordered_map<const char*, Value> names;               // by address, so that each text is made only once
  // Handles one frame per round in two passes: the first collects its events by timeline, the
  // second turns each collection into a keyframe.
  for (auto first = _entries.begin(); first != _entries.end() && first->frame <= _maxFrame;) {
    const int frame = first->frame;
    const auto end = std::find_if(first, _entries.end(), [frame](const Entry& e) { return e.frame != frame; });
    for (auto entry = first; entry != end && frame >= 0; ++entry) {
      const Value& name = names.try_emplace(entry->name.data(), entry->name).first->second;
      // "i" is the event's place among all events of the frame, from 1. If A, B and A again record
      // in one frame, A gets 1 and 3, and B gets 2. Only this number keeps the order across
      // timelines. "d" is cut off if there is no data.
      Value::Entry fields[] = {{"i", entry - first + 1}, {"e", name}, {"d", entry->data->get()}};
      events[entry->timeline].push_back(Value::takeMap({fields, fields[2].value.isNothing() ? 2u : 3u}));
    }
    for (; first != end; ++first) {
      std::vector<Value>& ofLine = events[first->timeline];
      if (ofLine.empty()) continue;
      Value::Entry fields[] = {{"f", frame}, {"evts", Value::takeList(ofLine)}};
      keyframes[first->timeline].add(Value::takeMap(fields));
      // An empty list marks the timeline as done, so its other events in this frame add no second
      // keyframe.
      ofLine.clear();
    }
  }
  return keyframes;
}

Value BattleRecorder::dumpRecords() const {
  std::vector<Value> keyframes = dumpKeyframes();
  Value timelines = Value::map();
  for (size_t i = 0; i < _timelines.size(); ++i) {
    const Timeline& line = _timelines[i];
    timelines.set(line.id, Value::map({{"id", line.id},
                                       {"type", line.type},
                                       {"start", line.start},
                                       {"ended", line.ended},
                                       {"order", i + 1},
                                       {"keyframes", std::move(keyframes[i])}}));
  }
  Value records = Value::map({{"meta", _meta}, {"timelines", std::move(timelines)}});
  // Both numbers are left out while they are -1, and restoreRecords() reads a missing one as -1
  // again.
  if (_maxFrame >= 0) records.set("maxframe", _maxFrame);
  if (_ending >= 0) records.set("ending", _ending);
  return records;
}

// Rebuilds the recorder from dumpRecords() data. Numbers are clamped before they become int, so
// that a huge one can't wrap around. Without "maxframe" the limit is -1, and no event is kept.
void BattleRecorder::restoreRecords(const Value& records) {
  *this = BattleRecorder();
  _meta = records["meta"];
  _maxFrame = static_cast<int>(std::clamp<int64_t>(records["maxframe"].asInt(-1), -1, INT32_MAX));
  _ending = static_cast<int>(std::clamp<int64_t>(records["ending"].asInt(-1), -1, INT32_MAX));

  std::vector<const Value::Entry*> lines;
  for (const Value::Entry& entry : records["timelines"].entries()) lines.push_back(&entry);
  // Opens the timelines by "order", so that they get their old indexes back however the map sorts
  // its keys.
  std::stable_sort(lines.begin(), lines.end(), [](const Value::Entry* a, const Value::Entry* b) {
    return a->value["order"].asInt() < b->value["order"].asInt();
  });

  struct Placed {
    int64_t place;
    Entry entry;
  };
  std::vector<Placed> events;
  for (const Value::Entry* entry : lines) {
    const Value& line = entry->value;
    const int start = static_cast<int>(std::clamp<int64_t>(line["start"].asInt(), 0, INT32_MAX));
    const int index = newTimelineAtFrame(entry->key, start, line["type"].text());
    _timelines[index].ended = static_cast<int>(std::clamp<int64_t>(line["ended"].asInt(start), start, INT32_MAX));
    for (const Value& keyframe : line["keyframes"].items()) {
      const int64_t frame = keyframe["f"].asInt(-1);
      if (frame < 0 || frame > _maxFrame) continue;
      for (const Value& event : keyframe["evts"].items())
        events.push_back(
            {event["i"].asInt(), makeEntry(static_cast<int>(frame), index, event["e"].text(), event["d"])});
    }
  }
  // The events were read timeline by timeline, so places 1, 3 and 2 of a frame have to become 1,
  // 2, 3 again. Equal places keep the order of reading. The sorted result can then be appended
  // without add().
  std::stable_sort(events.begin(), events.end(), [](const Placed& a, const Placed& b) {
    return a.entry.frame != b.entry.frame ? a.entry.frame < b.entry.frame : a.place < b.place;
  });
  for (Placed& placed : events) _entries.push_back(std::move(placed.entry));
}
