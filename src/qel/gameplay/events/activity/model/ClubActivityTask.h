#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"

// A task that a club's members do together: a row of "ClubTask". The contest of the clubs also uses it for the rows of
// "MythTask", some of which the player does alone.
class ClubActivityTask : public ActivityTask {
 public:
  // `position` is the task's place in an event's own list, counted from 1; 0 for a task in no such list.
  explicit ClubActivityTask(std::string id, int position = 0, std::string table = "ClubTask")
      : ActivityTask(std::move(id), std::move(table)), _position(position) {}

  // Takes {`contributors`: their names, `targetValue`: how many contributors it takes, `own`: the player's own
  // progress}.
  void synchronize(const Value& value) {
    _contributors.clear();
    for (const Value& name : value["contributors"].items()) _contributors.push_back(name.asText());
    _targetValue = value["targetValue"].asInt();
    _ownValue = value["own"].asInt();
    _currentValue = getContributionCount();
  }
  void updateTaskValue(int64_t currentValue) { _currentValue = currentValue; }

  int getPosition() const { return _position; }
  const std::vector<std::string>& getContributors() const { return _contributors; }
  int getContributionCount() const { return static_cast<int>(_contributors.size()); }
  int64_t getCurrentValue() const { return _currentValue; }
  int64_t getTargetValue() const { return _targetValue; }
  int64_t getOwnValue() const { return _ownValue; }

 private:
  int _position;
  std::vector<std::string> _contributors;
  int64_t _currentValue = 0, _targetValue = 0, _ownValue = 0;
};
