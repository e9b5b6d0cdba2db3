#include "qel/battle/core/records/BattleRecorder.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Format.h"

void BattleRecorder::startRecording(Value meta) {
  *this = BattleRecorder();
  _meta = std::move(meta);
  _maxFrame = 0;
}

void BattleRecorder::gotoFrame(int frame) {
  _currentFrame = frame;
  _maxFrame = std::max(_maxFrame, frame);
}

int BattleRecorder::newTimelineAtFrame(std::string_view objectId, int frame, std::string_view type) {
  const int index = static_cast<int>(_timelines.size());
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
  if (timeline < 0 || timeline >= static_cast<int>(_timelines.size()))
    throw std::logic_error(StringFormat("no timeline for the event \"{}\"", event));
  Timeline& line = _timelines[timeline];
  if (frame < line.start)
    throw std::logic_error(StringFormat("the timeline \"{}\" starts after the event \"{}\"", line.id, event));
  line.ended = std::max(line.ended, frame);
  const auto place = _frames.empty() || _frames.rbegin()->first < frame ? _frames.end() : _frames.lower_bound(frame);
  _frames.try_emplace(place, frame)->second.push_back({timeline, keepName(event), std::move(data)});
}

std::string_view BattleRecorder::keepName(std::string_view name) {
  const auto found = _eventNames.find(name);
  return found != _eventNames.end() ? *found : *_eventNames.emplace(name).first;
}

std::vector<int> BattleRecorder::allNewTimelinesAtFrame(int frame) const {
  std::vector<int> opened;
  for (size_t i = 0; i < _timelines.size(); ++i)
    if (_timelines[i].start == frame) opened.push_back(static_cast<int>(i));
  return opened;
}

const std::vector<IRecordsProvider::Event>& BattleRecorder::allRecordsAtFrame(int frame) const {
  static const std::vector<Event> kNone;
  const auto found = _frames.find(frame);
  return found == _frames.end() ? kNone : found->second;
}

Value BattleRecorder::dumpRecords() const {
  struct Line {
    Value keyframes = Value::list();
    int lastFrame = -1;
  };
  std::vector<Line> lines(_timelines.size());
  for (const auto& [frame, events] : _frames) {
    if (frame < 0 || frame > _maxFrame) continue;
    for (size_t i = 0; i < events.size(); ++i) {
      Line& line = lines[events[i].timeline];
      if (line.lastFrame != frame) line.keyframes.add(Value::map({{"f", frame}, {"evts", Value::list()}}));
      line.lastFrame = frame;
      Value event = Value::map({{"i", i + 1}, {"e", events[i].name}});
      if (!events[i].data.isNothing()) event.set("d", events[i].data);
      line.keyframes.edit(line.keyframes.size() - 1).edit("evts").add(std::move(event));
    }
  }

  Value timelines = Value::map();
  for (size_t i = 0; i < _timelines.size(); ++i) {
    const Timeline& line = _timelines[i];
    timelines.set(line.id, Value::map({{"id", line.id},
                                       {"type", line.type},
                                       {"start", line.start},
                                       {"ended", line.ended},
                                       {"order", i + 1},
                                       {"keyframes", std::move(lines[i].keyframes)}}));
  }
  Value records = Value::map({{"meta", _meta}, {"timelines", std::move(timelines)}});
  if (_maxFrame >= 0) records.set("maxframe", _maxFrame);
  if (_ending >= 0) records.set("ending", _ending);
  return records;
}

void BattleRecorder::restoreRecords(const Value& records) {
  *this = BattleRecorder();
  _meta = records["meta"];
  _maxFrame = static_cast<int>(std::clamp<int64_t>(records["maxframe"].asInt(-1), -1, INT32_MAX));
  _ending = static_cast<int>(std::clamp<int64_t>(records["ending"].asInt(-1), -1, INT32_MAX));

  std::vector<const Value::Entry*> lines;
  for (const Value::Entry& entry : records["timelines"].entries()) lines.push_back(&entry);
  std::stable_sort(lines.begin(), lines.end(), [](const Value::Entry* a, const Value::Entry* b) {
    return a->value["order"].asInt() < b->value["order"].asInt();
  });

  struct Placed {
    int64_t frame, place;
    Event event;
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
        events.push_back({frame, event["i"].asInt(), {index, keepName(event["e"].text()), event["d"]}});
    }
  }
  std::stable_sort(events.begin(), events.end(), [](const Placed& a, const Placed& b) {
    return a.frame != b.frame ? a.frame < b.frame : a.place < b.place;
  });
  for (Placed& placed : events) _frames[static_cast<int>(placed.frame)].push_back(std::move(placed.event));
}
