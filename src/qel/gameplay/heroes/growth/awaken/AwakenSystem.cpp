#include "qel/gameplay/heroes/growth/awaken/AwakenSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/growth/GrowthEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "vosk/Injector.h"

void AwakenSystem::userInject() {
  getInjector()->getInstance<HeroRedPoints>()->registerRedPointPart(
      HeroRedPointPart::kAwake, whileAlive([this](std::string_view heroId) { return hasRedPointFor(heroId); }));
}

std::string AwakenSystem::getAwakeId(std::string_view heroId) {
  return ConfigReader::getRecordById("HeroBase", heroId)["Awake"].asText();
}

const Value& AwakenSystem::getAwakeConfig(std::string_view heroId) {
  return ConfigReader::getRecordById("HeroAwake", getAwakeId(heroId));
}

bool AwakenSystem::isAwakeValidByHeroId(std::string_view heroId) const {
  if (GameConfigs::isOn("closeHeroAwake") || !_systemKeeper->isUnlock("HeroAwake").isUnlocked) return false;
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return getAwakeConfig(heroId) && hero && hero->getAwakeLevel() == 0;
}

bool AwakenSystem::areTasksDone(std::string_view heroId) const {
  return std::ranges::all_of(getAwakeConfig(heroId)["UnlockCondition"].items(), [this](const Value& id) {
    const Task* task = _taskSystem->getTaskListModel()->getTaskById(id.text());
    return task && task->isFinished();
  });
}

bool AwakenSystem::canShowHeroAwakenTaskFinishAnim(std::string_view heroId, std::string_view taskId) {
  return _heroLookups->hasHero(heroId) &&
         takeOnce(StringFormat("HeroAwaken_TaskFinish_{}_{}_{}", getRid(), heroId, taskId));
}

bool AwakenSystem::hasRedPointFor(std::string_view heroId) const {
  if (!isAwakeValidByHeroId(heroId)) return false;
  if (hasRedPointAwakeByGlance(heroId)) return true;
  if (!_heroLookups->getHeroById(heroId)->isAwakenUnlock()) return areTasksDone(heroId);
  return _bagSystem->checkCostsEnough(getAwakeConfig(heroId)["AwakeConsume"]);
}

std::string AwakenSystem::getGlanceKey(std::string_view heroId) const {
  return StringFormat("StrengthenRefine_QualityUp_{}_{}", getRid(), heroId);
}

bool AwakenSystem::hasRedPointAwakeByGlance(std::string_view heroId) const {
  return isAwakeValidByHeroId(heroId) && !UserDefaults::getFlag(getGlanceKey(heroId));
}

void AwakenSystem::markHeroAwakeGlance(std::string_view heroId) {
  if (isAwakeValidByHeroId(heroId)) UserDefaults::setFlag(getGlanceKey(heroId), true);
}

void AwakenSystem::requestHeroAwakenUnlock(const std::string& heroId) {
  _service->requestHeroAwakenUnlock(
      Value::map({{"heroId", heroId}}), true, onSuccess([this, heroId](const Value& data) {
        dispatch(Event(EVT_HERO_AWAKEN_UNLOCK_SUCC, Value::map({{"response", data}, {"heroId", heroId}})));
      }));
}

void AwakenSystem::requestHeroAwakenFinish(const std::string& heroId) {
  _combatRise->saveHeroCombat(heroId);
  _service->requestHeroAwakenFinish(
      Value::map({{"heroId", heroId}}), true, onSuccess([this, heroId](const Value& data) {
        dispatch(Event(EVT_HERO_AWAKEN_FINISH_SUCC, Value::map({{"response", data}, {"heroId", heroId}})));
        dispatch(Event(EVT_USEHEROSkIN_SUCC));
      }));
}
