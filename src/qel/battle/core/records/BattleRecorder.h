#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "foundation/Value.h"
#include "qel/battle/core/basics/Fields.h"

// Returns a record as the data of an event, or Value() if all its fields are left out. `fromValue<HurtRecord>(data)`
// reads it back.
template <class Record>
Value recordData(const Record& record) {
  Value data = toValue(record);
  return !std::is_same_v<Record, Value> && data.isMap() && data.empty() ? Value() : data;
}

// A battle's records, as the battle scene reads them frame by frame.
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
  // True if the frame comes after the battle's last one. Never true while the battle is still being recorded.
  virtual bool hasReachedEnding(int frame) const = 0;
  // Returns the timelines that begin at the frame, as indexes into getTimelines(), in order of opening.
  virtual std::vector<int> allNewTimelinesAtFrame(int frame) const = 0;
  // Returns the events of the frame, in the order in which they happened.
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

  // Opens a timeline and returns its index. Throws if there is one for the object already.
  int newTimeline(std::string_view objectId, std::string_view type) {
    return newTimelineAtFrame(objectId, _currentFrame, type);
  }
  int newTimelineAtFrame(std::string_view objectId, int frame, std::string_view type);
  // Returns the index of the object's timeline, or -1 if there is none.
  int findTimeline(std::string_view objectId) const;

  void recordEvent(int timeline, std::string_view event, Value data = {}) {
    recordEventAtFrame(timeline, _currentFrame, event, std::move(data));
  }
  void recordEvent(std::string_view objectId, std::string_view event, Value data = {}) {
    recordEventAtFrame(findTimeline(objectId), _currentFrame, event, std::move(data));
  }
  void recordEventAtFrame(int timeline, int frame, std::string_view event, Value data = {});
  // Records a struct of BattleRecords.h in the current frame. It becomes plain data only when somebody reads it.
  template <class Record>
  void record(int timeline, Record record) {
    add({_currentFrame, timeline, Record::kEvent, std::make_unique<DataOf<Record>>(std::move(record))});
  }

  // Turn all records into plain data, and back. Events outside the recorded frames are left out.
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
  int _maxFrame = -1;  // -1 before the first recording
  int _ending = -1;
};
