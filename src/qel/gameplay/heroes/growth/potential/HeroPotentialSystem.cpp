#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"

#include "engine/files/UserDefaults.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/rules/growth/PotentialRules.h"
#include "vosk/Injector.h"

void HeroPotentialSystem::userInject() {
  getInjector()->getInstance<HeroRedPoints>()->registerRedPointPart(
      HeroRedPointPart::kPotential,
      whileAlive([this](std::string_view heroId) { return getPotentialStartBreakRedPointByHero(heroId); }));
}

void HeroPotentialSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.potentialTasks")
    _tasks.synchronize(data);
  else
    _tasks.syncFinishData(data);
}

HeroPotentialList HeroPotentialSystem::getPotentialListOj(std::string_view heroId) const {
  HeroPotentialList list(ConfigReader::getRecordById("HeroBase", heroId)["Potential"]);
  if (const Hero* hero = _heroLookups->getHeroById(heroId)) list.synchronize(hero->getData()["potentials"]);
  return list;
}

std::optional<PotentialState> HeroPotentialSystem::getPotentialBreakStatusByIndex(std::string_view heroId,
                                                                                  int position) const {
  const HeroPotentialList list = getPotentialListOj(heroId);
  const HeroPotential* potential = list.getPotentialByIndex(position);
  return potential ? std::optional(potential->getBreakStatus()) : std::nullopt;
}

int HeroPotentialSystem::getPotentialBreakLockIndex(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return hero ? PotentialRules::getLockIndex(hero->getPrototype(), hero->getStar()) : 1;
}

bool HeroPotentialSystem::isInTurn(std::string_view heroId, int position) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return hero && PotentialRules::isInTurn(hero->getPrototype(), hero->getData(), position);
}

const HeroPotentialTask* HeroPotentialSystem::getPotentialConditionStatus(std::string_view potentialId) const {
  return _tasks.getConditionById(potentialId);
}

std::optional<Condition::TaskValue> HeroPotentialSystem::getPotentialConditionStatusIndex(std::string_view potentialId,
                                                                                          size_t position) const {
  const HeroPotentialTask* task = _tasks.getConditionById(potentialId);
  return task ? task->getTaskValueByIndex(position) : std::nullopt;
}

bool HeroPotentialSystem::getPotentialStartBreakRedPointByHero(std::string_view heroId) const {
  for (int position = getPotentialBreakLockIndex(heroId) - 1; position >= 1; --position)
    if (getPotentialStartBreakRedPointByHeroIndex(heroId, position)) return true;
  return false;
}

bool HeroPotentialSystem::getPotentialStartBreakRedPointByHeroIndex(std::string_view heroId, int position) const {
  if (!isInTurn(heroId, position)) return false;
  const Hero* hero = _heroLookups->getHeroById(heroId);
  const std::string_view id = PotentialRules::getConfig(hero->getPrototype(), position)["Id"].text();
  return !hero->getData()["potentials"][id]["status"].isOn() && !getPotentialConditionStatus(id);
}

bool HeroPotentialSystem::getPotentialStartGuide() const {
  return UserDefaults::getFlag("hasPotentialStartGuide" + getRid());
}
void HeroPotentialSystem::markPotentialStartGuide() {
  UserDefaults::setFlag("hasPotentialStartGuide" + getRid(), true);
}

void HeroPotentialSystem::requestPotentialStart(const Value& params, Callback<void(bool)> answered) {
  _service->requestPotentialStart(params, true, whileAlive([this, answered](const Response& response) {
                                    answered(response.isSuccess());
                                    dispatch(Event(EVT_REDPOINT_REFRESH));
                                  }));
}

void HeroPotentialSystem::requestPotentialFeed(const std::string& heroId, std::string_view potentialId,
                                               const Value& items, Callback<void()> done) {
  _combatRise->saveHeroCombat(heroId);
  _service->requestPotentialFeed(Value::map({{"heroId", heroId}, {"potentialId", potentialId}, {"items", items}}), true,
                                 onSuccess([done] { done(); }));
}
