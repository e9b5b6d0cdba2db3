#include "qel/gameplay/contests/rtpvp/model/LadderSeason.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

std::string findHeadModel(std::string_view headId) {
  return ConfigReader::getRecordById("PlayerHead", headId)["model"].asText();
}

std::string textOfField(const Value& record, const char* field) {
  return record[field].isOn() ? Strings::get(record[field].text()) : "";
}

}  // namespace

void LadderSeason::synchronize(const Value& data) {
  if (data["season"]) _season = LadderSeasonRecord::fromValue(data["season"]);
  if (data.has("nextSeason")) _nextSeason = LadderSeasonRecord::fromValue(data["nextSeason"]);
  _rewardTimes = data["rewardTimes"].asInt(_rewardTimes);
  synchronizeRtpkInfo(data["rtpkInfo"]);
}

void LadderSeason::synchronizeRtpkInfo(const Value& data) {
  if (!data) return;
  _own = LadderOwnRecord::fromValue(data);
  _grade.synchronize(_own.standing);
}

bool LadderSeason::isInSeries() const {
  return getChallengeState() != kLadderChallengeStatus::kNormal &&
         getChallengeState() != kLadderChallengeStatus::kKeepGrade;
}

// ---- The season

Value LadderSeason::getSeasonConfig(int seasonId) const {
  const LadderSeasonRecord& season = seasonId == _season.id ? _season : _nextSeason;
  Value config = season.id == seasonId ? ConfigReader::getRecordById("RTPKSeason", season.configId) : Value();
  if (!config) return {};
  return config.set("StartDate", season.startDate).set("EndDate", season.endDate);
}

std::string LadderSeason::getName() const { return textOfField(getSeasonConfig(_season.id), "Name"); }

const Value& LadderSeason::getSeasonRule() const {
  return ConfigReader::getRecordById("RTPKRule", getSeasonConfig(_season.id)["Rule"].asText());
}

std::string LadderSeason::getRuleShortDesc() const { return textOfField(getSeasonRule(), "ShortDesc"); }
std::string LadderSeason::getRuleLongDesc() const { return textOfField(getSeasonRule(), "LongDesc"); }

// ---- The match

LadderPlayerInfo LadderSeason::describe(const BasePlayer& player, int grade) {
  return {player.getRid(), player.getNickName(), findHeadModel(player.getHeadId()), grade};
}

void LadderSeason::syncRival(const Value& notification, const BasePlayer& player) {
  const Value& rival = notification["rival"];
  _rival = {rival["rid"].asText(), rival["nickname"].asText(), findHeadModel(rival["headImg"].asText()),
            rival["grade"].asInt32()};
  _ownInfo = describe(player, _grade.getGradeId());
}

// ---- Tasks

void LadderSeason::synchronizeRtpkTask(const Value& tasks) {
  for (const auto& [id, data] : tasks.entries()) {
    const Value& config = ConfigReader::getRecordById("Task", id);
    if (!data.isMap() || config["Type"] != TaskType::kLadder) continue;
    const auto known = std::ranges::find(_tasks, id, [](const Ref<Task>& task) { return task->getId(); });
    Task& task = known != _tasks.end() ? **known : *_tasks.emplace_back(make<Task>(config));
    task.synchronize(Value(data).set("taskId", id));
  }
  std::ranges::sort(_tasks, {}, [](const Ref<Task>& task) { return task->getOrder(); });
}

std::vector<const Task*> LadderSeason::getTaskList() const {
  std::vector<const Task*> tasks;
  for (const Ref<Task>& task : _tasks) tasks.push_back(task.get());
  return tasks;
}

const Task* LadderSeason::getCurTask() const {
  for (const Ref<Task>& task : _tasks)
    if (task->getStatus() != LadderTaskStatus::kGet) return task.get();
  return _tasks.empty() ? nullptr : _tasks.back().get();
}

const Task* LadderSeason::getCurUnFinishTask() const {
  for (const Ref<Task>& task : _tasks)
    if (!task->isFinished()) return task.get();
  return nullptr;
}
