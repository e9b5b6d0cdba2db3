#pragma once

#include <string>

#include "server/core/Record.h"

// One run of an event as one player has it, or a child of that run. What it holds lies in his record, and goes to his
// game as a whole whenever any of it changes. The next run starts from nothing but what stands under "kept".
class RunningActivity {
 public:
  RunningActivity(Record& owner, std::string id, std::string childId = {});

  // "Festival%%%12": also the key of what players share in this run, such as a board. A child gives its parent's.
  const std::string& getId() const { return _id; }
  int64_t getRun() const;
  // Its own record of "Activity".
  const Value& getRow() const { return *_row; }
  std::string_view getRealId() const { return getRow()["Id"].text(); }
  std::string_view getType() const { return getRow()["Type"].text(); }
  // A key of `ActivityConfig`, or what this run has in its place under "config".
  Value getSetting(std::string_view key) const;

  // Server seconds.
  int64_t getStartTime() const { return get("startTime").asInt() / 1000; }
  int64_t getEndTime() const { return get("endTime").asInt() / 1000; }
  // The day of the run, from 1.
  int64_t getDay() const;

  RunningActivity getParent() const { return {player, _id}; }
  std::vector<RunningActivity> getChildren() const;

  // As those of `Record`, within the event.
  RecordValue get(const RecordPath& path) const { return player.get(locate(path)); }
  void set(const RecordPath& path, Value value);
  int64_t add(const RecordPath& path, int64_t count);
  void erase(const RecordPath& path);
  // Notes a prize as taken; refuses the call when it was.
  void takeOnce(const RecordPath& path);

  // For whoever changes it through the player's record: where, and afterwards that it has changed.
  RecordPath locate(const RecordPath& path) const;
  void touch();

  Record& player;

 private:
  std::string _id, _childId;
  const Value* _row;
};
