/*
 * Fills a task from the player's data. `synchronize` finds the row by `taskId` first, while
 * `updateModel` keeps the row; both then pass the rest to `takeState`, which changes only what the
 * data holds.
 */
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTask.h"

#include "foundation/Log.h"
#include "qel/base/config/ConfigReader.h"

bool ClubPlaneGameTask::synchronize(const Value& data) {
  if (data.has("taskId")) {
    _id = data["taskId"].asText();
    _config = ConfigReader::getRecordById("Task", _id);
    if (!_config) {
      // The id has changed by now but the state has not, so the caller should drop the task.
      logError("error:cannot find config id =_{}_", _id);
      return false;
    }
  }
  takeState(data);
  return true;
}

void ClubPlaneGameTask::updateModel(const Value& data) {
  if (data.has("activityId")) _activityId = data["activityId"].asText();
  takeState(data);
}

void ClubPlaneGameTask::takeState(const Value& data) {
  updateTaskValue(data["taskValues"]);
  if (data.has("taskStatus")) _status = static_cast<TaskStatus>(data["taskStatus"].asInt32());
}

void ClubPlaneGameTask::updateTaskValue(const Value& values) {
  constexpr size_t kMostValues = 16;
  for (const auto& [key, value] : values.entries()) {
    // The fallback of -1 becomes the largest `size_t`, so the test below drops it along with
    // indexes from 16 up.
    const auto index = static_cast<size_t>(Value(key).asInt(-1));
    if (index >= kMostValues) continue;
    // Key "2" on an empty list makes three entries, the first two with zero progress.
    if (index >= _taskValueList.size()) _taskValueList.resize(index + 1);
    Progress& progress = _taskValueList[index];
    progress = {value["currentValue"].asInt(progress.currentValue), value["targetValue"].asInt(progress.targetValue)};
  }
}
