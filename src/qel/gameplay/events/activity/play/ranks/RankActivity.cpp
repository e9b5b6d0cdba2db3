#include "qel/gameplay/events/activity/play/ranks/RankActivity.h"

#include <algorithm>

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/RankType.h"

void RankActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _selfData = data["selfData"].asInt(_selfData);
  if (data.has("taken")) _taken = data["taken"];
}

int64_t RankActivity::getSelfData() const {
  return getActivityRankType() == RankType::kCombat ? getPlayer()->getCombat() : _selfData;
}

std::string RankActivity::getRankSubId() const {
  const bool followsLasting =
      !getActivityConfig().has("deed") && ActivitySystem::getCurSystemTime() * 1000 < getShowEndTime();
  return followsLasting ? "" : std::to_string(ActivityRules::getRun(_id));
}

std::vector<RankActivity::Row> RankActivity::getSortActivityList() const {
  using enum ActivityTaskStatus;
  std::vector<Row> rows;
  for (const Value& id : getActivityConfig()["RankReward"].items()) rows.push_back({.id = id.asText()});
  for (const Value& step : getActivityConfig()["steps"].items()) {
    const int64_t score = step["score"].asInt();
    rows.push_back({.reward = step["reward"].asText(),
                    .score = score,
                    .status = _taken.has(std::to_string(score)) ? kGet
                              : _selfData >= score              ? kFinishNotGet
                                                                : kUnfinish});
  }
  std::ranges::stable_sort(rows, {},
                           [](const Row& row) { return kTaskStatusPriorityMap[static_cast<size_t>(row.status)]; });
  return rows;
}

bool RankActivity::hasRedPoint() const {
  return !isRanked() && std::ranges::count(getSortActivityList(), ActivityTaskStatus::kFinishNotGet, &Row::status) > 0;
}
