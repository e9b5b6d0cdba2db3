#pragma once

#include <string>

#include "server/core/Record.h"

// One run of an event as one player has it, or a child of such a run. Its data lie in the player's record. Whenever any
// of them changes, the player's game is told the event as a whole. The next run starts from nothing but what stands
// under "kept".
class RunningActivity {
 public:
  RunningActivity(Record& owner, std::string id, std::string childId = {});

  // Returns the run's id, such as "Festival%%%12". It is also the key of records that all players share in this run,
  // but boards take `getRun`. A child returns its parent's id.
  const std::string& getId() const { return _id; }
  int64_t getRun() const;
  // Returns the record of "Activity", for a child its own.
  const Value& getRow() const { return *_row; }
  std::string_view getRealId() const { return getRow()["Id"].text(); }
  std::string_view getType() const { return getRow()["Type"].text(); }
  // Returns a value of `ActivityConfig`, or the one that this run has in its place under "config".
  Value getSetting(std::string_view key) const;

  // The start and the end, in server seconds. A child may start some days after its run.
  int64_t getStartTime() const { return get("startTime").asInt() / 1000; }
  int64_t getEndTime() const { return get("endTime").asInt() / 1000; }
  // Returns the day of the run, from 1.
  int64_t getDay() const;

  RunningActivity getParent() const { return {player, _id}; }
  std::vector<RunningActivity> getChildren() const;

  // `get`, `set`, `add` and `erase` work like those of `Record`, with paths within the event.
  RecordValue get(const RecordPath& path) const { return player.get(locate(path)); }
  void set(const RecordPath& path, Value value);
  int64_t add(const RecordPath& path, int64_t count);
  void erase(const RecordPath& path);
  // Marks a prize as taken. Refuses the request if it was taken already.
  void takeOnce(const RecordPath& path);

  // For code that changes the event through the player's record: `locate` returns the path there. Call `touch`
  // afterwards, to tell the game.
  RecordPath locate(const RecordPath& path) const;
  void touch();

  Record& player;

 private:
  std::string _id, _childId;
  const Value* _row;
};
