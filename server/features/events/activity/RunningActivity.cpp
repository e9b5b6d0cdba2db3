#include "server/features/events/activity/RunningActivity.h"

#include "database/DataReader.h"
#include "qel/rules/ActivityRules.h"
#include "server/core/Call.h"

RunningActivity::RunningActivity(Record& owner, std::string id, std::string childId)
    : player(owner),
      _id(std::move(id)),
      _childId(std::move(childId)),
      _row(&DataReader::requireRecordById("Activity", ActivityRules::getRealId(_childId.empty() ? _id : _childId))) {}

int64_t RunningActivity::getRun() const { return ActivityRules::getRun(_id); }

Value RunningActivity::getSetting(std::string_view key) const {
  const Value own = get({"config", key});
  return own.isNothing() ? getRow()["ActivityConfig"][key] : own;
}

int64_t RunningActivity::getDay() const {
  return (player.getServer().now() - getParent().getStartTime()) / ActivityRules::kDaySeconds + 1;
}

std::vector<RunningActivity> RunningActivity::getChildren() const {
  std::vector<RunningActivity> children;
  const Value all = get("subActivities");
  for (const auto& [childId, state] : all.entries())
    if (DataReader::getRecordById("Activity", childId)) children.emplace_back(player, _id, childId);
  return children;
}

RecordPath RunningActivity::locate(const RecordPath& path) const {
  RecordPath place{"activities", _id};
  if (!_childId.empty()) place = place / "subActivities" / _childId;
  for (std::string_view part : path.getParts()) place = place / part;
  return place;
}

void RunningActivity::touch() { player.set({"activities", _id}, player.get({"activities", _id})); }

void RunningActivity::set(const RecordPath& path, Value value) {
  player.set(locate(path), std::move(value));
  touch();
}

int64_t RunningActivity::add(const RecordPath& path, int64_t count) {
  const int64_t sum = player.add(locate(path), count);
  touch();
  return sum;
}

void RunningActivity::erase(const RecordPath& path) {
  player.erase(locate(path));
  touch();
}

void RunningActivity::takeOnce(const RecordPath& path) {
  Parameters::require(!get(path).isOn(), GS_TAKEN_ALREADY);
  set(path, true);
}
