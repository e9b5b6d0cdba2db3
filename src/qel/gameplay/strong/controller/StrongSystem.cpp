#include "qel/gameplay/strong/controller/StrongSystem.h"

#include <algorithm>

#include "qel/base/systems/Conditionkeeper.h"

std::vector<BeStrong> StrongSystem::getRecommendations() const {
  std::vector<BeStrong> now;
  const auto& all = _manager->getBeStrongsRecommend();
  std::copy_if(all.begin(), all.end(), std::back_inserter(now),
               [this](const BeStrong& entry) { return _conditions->isReached(entry.getCondition()); });
  return now;
}
