#include "qel/gameplay/events/activity/rewards/carnival/CarnivalActivity.h"

#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/events/activity/model/TaskActivity.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/RewardEventRules.h"

void CarnivalActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _score = RewardEventRules::countCarnivalScore(data["subActivities"], getScoreItem());
  _receivedGifts = data["receivedGifts"];
}

bool CarnivalActivity::hasRedPoint() const {
  return std::ranges::any_of(getSubActivities(),
                             [this](const auto& one) { return subActivityHasRedPoint(one->getId()); }) ||
         std::ranges::any_of(getRewardList().items(),
                             [this](const Value& gift) { return scoreRewardHasRedPoint(gift["Num"].asInt()); });
}

std::vector<std::string> CarnivalActivity::getSubactivtyIds(int day) const {
  std::vector<std::string> ids;
  for (const Ref<BaseActivity>& child : getSubActivities())
    if (child->getConfig()["Day"] == day) ids.push_back(child->getId());
  return ids;
}

bool CarnivalActivity::groupActivityHasRedPoint(int day) const {
  return std::ranges::any_of(getSubactivtyIds(day), [this](const auto& id) { return subActivityHasRedPoint(id); });
}

bool CarnivalActivity::subActivityHasRedPoint(std::string_view childId) const {
  const auto* tasks = dynamic_cast<const TaskActivity*>(getSubActivityById(childId));
  return tasks && tasks->hasRewardToGet() && tasks->isLive();
}

int CarnivalActivity::getDefaultGroupIndex() const {
  const auto days = static_cast<int>(getGroup().size());
  for (int day = 1; day <= days; ++day)
    if (groupActivityHasRedPoint(day)) return day;
  const int64_t daysPassed = (GameServerAgent::remoteTimestamp() - getStartTime() / 1000) / ActivityRules::kDaySeconds;
  return std::min(static_cast<int>(daysPassed) + 1, days);
}

CarnivalActivity::Tab CarnivalActivity::getDefaultActivityIndex(int day) const {
  const std::vector<std::string> ids = getSubactivtyIds(day);
  for (size_t place = 0; place < ids.size(); ++place)
    if (subActivityHasRedPoint(ids[place])) return {static_cast<int>(place) + 1, ids[place]};
  return {1, ids.empty() ? "" : ids.front()};
}
