#include "qel/gameplay/player/task/model/Condition.h"

#include "foundation/Log.h"

void Condition::synchronize(const Value& data) {
  if (data.has("taskId")) _id = data["taskId"].asText();
  _status = static_cast<TaskStatus>(data["taskStatus"].asInt(static_cast<int64_t>(_status)));
  constexpr int64_t kMostValues = 100;
  for (const auto& [key, value] : data["taskValues"].entries()) {
    const int64_t index = Value(key).asInt(-1);
    if (index < 0 || index >= kMostValues) {
      logWarning("task {} has a value \"{}\", which is no number from 0 to {}", _id, key, kMostValues - 1);
      continue;
    }
    const auto place = static_cast<size_t>(index);
    if (place >= _taskValues.size()) _taskValues.resize(place + 1);
    TaskValue& known = _taskValues[place];
    known = {value["currentValue"].asInt(known.currentValue), value["targetValue"].asInt(known.targetValue)};
  }
}

std::optional<Condition::TaskValue> Condition::getTaskValueByIndex(size_t index) const {
  if (index < 1 || index > _taskValues.size()) return {};
  return _taskValues[index - 1];
}
