#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"

#include <algorithm>

RecruitActivity::RecruitActivity(std::string id) : BaseActivity(std::move(id)) {
  for (const Value& poolId : getSetting("drawCardId").items()) {
    const auto& pool = _recruitPools.emplace_back(make<RecruitLimitUpPool>(poolId.text()));
    pool->setIndex(_recruitPools.size());
    pool->setOwner(this);
  }
}

void RecruitActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  for (size_t i = 0; i < _recruitPools.size(); ++i) _recruitPools[i]->sync(data["drawCounters"][std::to_string(i)]);
}

RecruitLimitUpPool* RecruitActivity::getRecruitPoolByIndex(size_t index) const {
  return index >= 1 && index <= _recruitPools.size() ? _recruitPools[index - 1].get() : nullptr;
}

RecruitLimitUpPool* RecruitActivity::getRecruitPoolById(std::string_view poolId) const {
  const auto found = std::ranges::find(_recruitPools, poolId, [](const auto& pool) { return pool->getId(); });
  return found == _recruitPools.end() ? nullptr : found->get();
}

std::optional<size_t> RecruitActivity::getRecruitTypeByPoolId(std::string_view poolId) const {
  if (const RecruitLimitUpPool* pool = getRecruitPoolById(poolId)) return pool->getIndex() - 1;
  return {};
}

bool RecruitActivity::hasFreeDraw() const {
  return std::ranges::any_of(_recruitPools, [](const auto& pool) { return pool->getFreeTimes() > 0; });
}
