#include "qel/gameplay/lobby/strong/controller/StrongSystem.h"

#include <algorithm>

#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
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
  _conditions->registerConditionValueFunc(
      "arenaChallangeTimes", whileAlive([this](const std::string&) -> Value { return getArenaRamainTimes(); }));
  _conditions->registerConditionValueFunc("towerCurrFloor",
                                          whileAlive([this](const std::string&) -> Value { return getTowerIndex(); }));
}

int64_t StrongSystem::getArenaRamainTimes() const {
  return getInjector()->getInstance<SystemKeeper>()->isUnlock("Arena_System") ? _arenaSystem->getChallengeTime() : 0;
}

int StrongSystem::getTowerIndex() const {
  const TowerFloor* floor = _towerSystem->getCurFloor();
  return floor && getInjector()->getInstance<SystemKeeper>()->isUnlock("Tower_System") ? floor->getIndex() : 0;
}
