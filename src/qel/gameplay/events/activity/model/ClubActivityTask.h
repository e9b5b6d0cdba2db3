#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"

// A task that a club does together: a row of "ClubTask", or of an event's own table.
class ClubActivityTask : public ActivityTask {
 public:
  // `position` is its place in an event's own list, from 1.
  explicit ClubActivityTask(std::string id, int position = 0, std::string table = "ClubTask")
      : ActivityTask(std::move(id), std::move(table)), _position(position) {}

  // {`contributors`: their names, `targetValue`: how many it takes, `own`: how far the player is}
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
