/*
 * An index from deeds to tasks, built on first use, finds the tasks that a deed may bring on, and
 * `advance` computes their new values and status. A task is open until all its conditions are
 * reached, then done, and `take` marks it as taken. Only open tasks are counted. The state lies in
 * `owner`, while values come from the player, so the two may be different records.
 */
#include "server/player/TaskCounter.h"

#include "database/DataReader.h"
#include "server/core/Call.h"

namespace {

struct WantedDeed {
  std::string name, subject;
};

// Changes are noted by top-level key, so a path such as "arena.rank" waits for a change of
// "arena".
WantedDeed deedOf(const Value& condition) {
  if (const std::string_view path = condition["path"].text(); !path.empty())
    return {std::string(Deeds::kChanged), std::string(path.substr(0, path.find('.')))};
  if (condition.has("operation")) return {std::string(Deeds::kOperation), condition["operation"].asText()};
  return {condition["deed"].asText(), condition["subject"].asText()};
}

bool bringsOn(const Deeds::Deed& deed, const Value& condition) {
  const WantedDeed wanted = deedOf(condition);
  return wanted.name == deed.name && (wanted.subject.empty() || wanted.subject == deed.subject);
}

}  // namespace

void TaskCounter::open(Record& owner, const RecordPath& place, const std::string& taskId, const Record& player) const {
  owner.set(place / taskId, advance(Value::map({{"taskId", taskId}}), player, nullptr));
}

void TaskCounter::makeIndex() const {
  _isIndexed = true;
  auto addOnce = [](std::vector<std::string>& ids, const std::string& id) {
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  };
  for (const auto& [id, row] : DataReader::getDataTable(_table).entries())
    for (const Value& condition : row["Condition"].items()) {
      const WantedDeed wanted = deedOf(condition);
      addOnce(_index[wanted.name][wanted.subject], id);
    }
  // Tasks that accept any subject join each subject's list, so that a lookup needs just one.
  // Asking for `bySubject[""]` also makes that entry if it's missing, and `findTasks` relies on it
  // for subjects that no task names.
  for (auto& [name, bySubject] : _index) {
    const std::vector<std::string> ofAnySubject = bySubject[""];
    for (auto& [subject, ids] : bySubject)
      for (const std::string& id : ofAnySubject) addOnce(ids, id);
  }
}

std::span<const std::string> TaskCounter::findTasks(const Deeds::Deed& deed) const {
  if (!_isIndexed) makeIndex();
  const auto byName = _index.find(deed.name);
  if (byName == _index.end()) return {};
  const auto bySubject = byName->second.find(deed.subject);
  return bySubject == byName->second.end() ? byName->second.at("") : bySubject->second;
}

void TaskCounter::count(Record& owner, const RecordPath& place, const Deeds::Deed& deed) const {
  for (const std::string& taskId : findTasks(deed)) count(owner, place, taskId, deed);
}

void TaskCounter::count(Record& owner, const RecordPath& place, const std::string& taskId,
                        const Deeds::Deed& deed) const {
  const Value before = owner.get(place / taskId);
  if (before.isNothing() || before["taskStatus"] != kOpen) return;
  // Written only if something differs, since each change of a record can set off further hooks.
  if (Value after = advance(before, deed.player, &deed); after != before) owner.set(place / taskId, std::move(after));
}

Value TaskCounter::advance(Value task, const Record& player, const Deeds::Deed* deed) const {
  // A task without conditions is done at once.
  bool isDone = true;
  int index = 0;
  for (const Value& condition : DataReader::requireRecordById(_table, task["taskId"])["Condition"].items()) {
    Value& value = task.edit("taskValues").edit(std::to_string(index++));
    int64_t reached = value["currentValue"].asInt();
    // A path's value is read afresh and may also fall while the task is open, whereas deeds add
    // up. Without a deed, as in `open`, other conditions keep their count.
    if (condition.has("path"))
      reached = player.get(condition["path"].text()).asInt();
    else if (deed && bringsOn(*deed, condition))
      reached += deed->amount;
    const int64_t target = condition["target"].asInt();
    // With a target of 10, a count of 8 and a deed of 5, 10 is stored, and the condition is met by
    // the uncapped 13.
    value = Value::map({{"currentValue", std::min(reached, target)}, {"targetValue", target}});
    isDone = isDone && reached >= target;
  }
  return task.set("taskStatus", isDone ? kDone : kOpen);
}

void TaskCounter::take(Record& owner, const RecordPath& place, const std::string& taskId) {
  const Value status = owner.get(place / taskId / "taskStatus");
  // A task that isn't there is refused first, so that the two checks below can name their own
  // reason.
  Parameters::require(!status.isNothing());
  Parameters::require(status != kTaken, GS_TAKEN_ALREADY);
  Parameters::require(status == kDone, GS_NOT_DONE);
  owner.set(place / taskId / "taskStatus", kTaken);
}
