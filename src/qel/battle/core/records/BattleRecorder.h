#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "foundation/Value.h"
#include "qel/battle/core/basics/Fields.h"

// A record as an event's data; one without fields has none. The way back is `fromValue<HurtRecord>(data)`.
template <class Record>
Value recordData(const Record& record) {
  Value data = toValue(record);
  return !std::is_same_v<Record, Value> && data.isMap() && data.empty() ? Value() : data;
}

// What the battle scene asks of a battle's records, frame by frame.
class IRecordsProvider {
 public:
  struct Timeline {
    std::string id, type;
    int start, ended;  // first frame, last frame with an event
  };
  struct Event {
    int timeline;  // index into getTimelines()
    std::string_view name;
    Value data;
  };

  virtual ~IRecordsProvider() = default;
  virtual void startProviding() {}
  // Played past the last frame; never while the recording goes on.
  virtual bool hasReachedEnding(int frame) const = 0;
  // Indexes into getTimelines(), in order of opening.
  virtual std::vector<int> allNewTimelinesAtFrame(int frame) const = 0;
  // In the order in which they happened.
  virtual std::vector<Event> allRecordsAtFrame(int frame) const = 0;
  virtual const std::vector<Timeline>& getTimelines() const = 0;
  virtual const Value& getMetaInformation() const = 0;
  virtual int getTotalFrames() const = 0;
};

// Keeps what happened in a battle: a timeline of named events for each object, at the frames at which
// they happened. The scene reads it while the battle still writes, or from stored records.
class BattleRecorder : public IRecordsProvider {
 public:
  void startRecording(Value meta);
  void gotoFrame(int frame);
  int getCurrentFrame() const { return _currentFrame; }
  void endRecording() { _ending = _maxFrame; }

  // Opens a timeline, once for each id, and gives its index.
  int newTimeline(std::string_view objectId, std::string_view type) {
    return newTimelineAtFrame(objectId, _currentFrame, type);
  }
  int newTimelineAtFrame(std::string_view objectId, int frame, std::string_view type);
  // -1 when there is none.
  int findTimeline(std::string_view objectId) const;

  void recordEvent(int timeline, std::string_view event, Value data = {}) {
    recordEventAtFrame(timeline, _currentFrame, event, std::move(data));
  }
  void recordEvent(std::string_view objectId, std::string_view event, Value data = {}) {
    recordEventAtFrame(findTimeline(objectId), _currentFrame, event, std::move(data));
  }
  void recordEventAtFrame(int timeline, int frame, std::string_view event, Value data = {});
  // A struct of BattleRecords.h. It is kept as it is, and becomes plain data only for whoever reads it.
  template <class Record>
  void record(int timeline, Record record) {
    add({_currentFrame, timeline, Record::kEvent, std::make_unique<DataOf<Record>>(std::move(record))});
  }

  // The whole as plain data, and back. What a foreign record holds outside its frames is left out.
  Value dumpRecords() const;
  void restoreRecords(const Value& records);

  bool hasReachedEnding(int frame) const override { return _ending >= 0 && frame > _ending; }
  std::vector<int> allNewTimelinesAtFrame(int frame) const override;
  std::vector<Event> allRecordsAtFrame(int frame) const override;
  const std::vector<Timeline>& getTimelines() const override { return _timelines; }
  const Value& getMetaInformation() const override { return _meta; }
  int getTotalFrames() const override { return _maxFrame < 0 ? 0 : _maxFrame; }

 private:
  struct Data {
    virtual ~Data() = default;
    virtual Value get() const = 0;
  };
  template <class T>
  struct DataOf final : Data {
    explicit DataOf(T&& kept) : data(std::move(kept)) {}
    Value get() const override { return recordData(data); }
    T data;
  };
  struct Entry {
    int frame, timeline;
    std::string_view name;
    std::unique_ptr<const Data> data;
  };

  void add(Entry entry);
  Entry makeEntry(int frame, int timeline, std::string_view name, Value data);
  std::vector<Value> dumpKeyframes() const;

  Value _meta;
  std::vector<Timeline> _timelines;
  std::unordered_map<std::string, int> _timelineIndex;
  std::vector<Entry> _entries;  // by frame, then in the order of recording
  std::set<std::string, std::less<>> _eventNames;
  int _currentFrame = 0;
  int _maxFrame = -1;  // before the first recording
  int _ending = -1;
};
