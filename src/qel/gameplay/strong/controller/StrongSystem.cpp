/*
 * Picks the recommendations whose conditions are met now and supplies one value that conditions
 * can use, the arena attempts left. userInject has to register that value before a condition
 * relying on it is tested.
 */
#include "qel/gameplay/strong/controller/StrongSystem.h"

#include <algorithm>

#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "vosk/Injector.h"

std::vector<BeStrong> StrongSystem::getRecommendations() const {
  std::vector<BeStrong> now;
  const auto& all = _manager->getBeStrongsRecommend();
  std::copy_if(all.begin(), all.end(), std::back_inserter(now),
               [this](const BeStrong& entry) { return _conditions->isReached(entry.getCondition()); });
  return now;
}

void StrongSystem::userInject() {
  Actor::userInject();
  // A function is registered rather than a number, so the attempts are read whenever the value is
  // asked for.
  _conditions->registerConditionValueFunc(
      "arenaChallangeTimes", whileAlive([this](const std::string&) -> Value { return getArenaRamainTimes(); }));
}

int64_t StrongSystem::getArenaRamainTimes() const {
  // While the arena is locked it isn't asked at all, and the count is 0.
  return getInjector()->getInstance<SystemKeeper>()->isUnlock("Arena_System") ? _arenaSystem->getChallengeTime() : 0;
}
