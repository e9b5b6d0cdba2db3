#include "qel/gameplay/heroes/growth/refine/RefineSystem.h"

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/growth/GrowthEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "story/StoryDirector.h"
#include "story/guide/GuideAgent.h"
#include "vosk/Injector.h"

void RefineSystem::userInject() {
  getInjector()->getInstance<HeroRedPoints>()->registerRedPointPart(
      HeroRedPointPart::kRefine, whileAlive([this](std::string_view heroId) { return hasRedPointFor(heroId); }));
}

bool RefineSystem::hasRedPointFor(std::string_view heroId) const {
  if (!isRefineUnlockByHeroId(heroId)) return false;
  if (!_heroLookups->getHeroById(heroId)->getTempRefineAttr().empty()) return true;
  if (!getInjector()->getInstance<CustomDataSystem>()->getGameGlanceByTag(GameGlanceType::kHeroRefine) ||
      isRefineAttrFullByHeroId(heroId))
    return false;
  const auto canPay = [this](HeroRefineCategory category) {
    return _bagSystem->checkCostsEnough(getRefineCost(category, getLocalRefineTimes()));
  };
  return canPay(HeroRefineCategory::kDefault) || canPay(HeroRefineCategory::kAdvance);
}

std::string RefineSystem::getRefineItemId() { return ConfigReader::getConfigValue("HR_SpecialConsume").asText(); }

Value RefineSystem::getRefineCost(HeroRefineCategory category, HeroRefineTimes times) const {
  return RefineRules::getCost(_heroLookups->getStrength(), category, times);
}

bool RefineSystem::isRefineUnlockByHeroId(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return hero && hero->getQuality() >= getMinRefineQuality();
}

std::optional<int> RefineSystem::getRefineQualityByHeroId(std::string_view heroId, bool isNext) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  if (!hero) return {};
  return isNext ? RefineRules::getNextStep(hero->getQuality()) : RefineRules::getStep(hero->getQuality());
}

std::vector<std::string> RefineSystem::getRefineAttrListByHeroId(std::string_view heroId) {
  std::vector<std::string> attrTypes;
  for (const Value& id : ConfigReader::getRecordById("HeroBase", heroId)["RefineId"].items())
    attrTypes.push_back(ConfigReader::getRecordById("HeroRefine", id)["AttrType"].asText());
  return attrTypes;
}

Value RefineSystem::getRefineLimitByHeroId(std::string_view heroId, std::string_view attrType) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  const Value limits = hero ? RefineRules::getLimits(hero->getPrototype(), hero->getQuality()) : Value();
  return limits.has(attrType) ? limits[attrType] : limits;
}

bool RefineSystem::isRefineAttrFullByHeroId(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return isRefineUnlockByHeroId(heroId) && RefineRules::isFull(hero->getPrototype(), hero->getData());
}

bool RefineSystem::canShowRefineQualityUpByHeroId(std::string_view heroId) {
  const std::optional<int> step = getRefineQualityByHeroId(heroId);
  if (!step || !isRefineUnlockByHeroId(heroId)) return false;
  const auto keyOf = [&](int reached) {
    return StringFormat("StrengthenRefine_QualityUp_{}_{}_{}", getRid(), heroId, reached);
  };
  // A hero who had a higher quality before a rebirth has lower limits now, so there is nothing to celebrate.
  for (int higher = *step; higher < RefineRules::getMaxQuality();)
    if (UserDefaults::getFlag(keyOf(higher = RefineRules::getNextStep(higher)))) return false;
  return takeOnce(keyOf(*step));
}

HeroRefineTimes RefineSystem::getLocalRefineTimes() const {
  return UserDefaults::getInt("StrengthenRefine_Times_" + getRid()) == 2 ? HeroRefineTimes::kTen
                                                                         : HeroRefineTimes::kOne;
}

void RefineSystem::setLocalRefineTimes(HeroRefineTimes times) {
  UserDefaults::setInt("StrengthenRefine_Times_" + getRid(), static_cast<int>(times));
}

void RefineSystem::requestDoHeroRefine(const std::string& heroId, HeroRefineCategory category, HeroRefineTimes times,
                                       Callback<void()> done) {
  const auto onRolled = [this, heroId, done](const Value& data) {
    _heroSystem->synHero(heroId, data["hero"]);
    dispatch(Event(EVT_HERO_REFINE_SUCC));
    done();
    getInjector()->getInstance<story::StoryDirector>()->getGuideAgent().saveGuideStep("guide_heroRefine_2");
    dispatch(Event(EVT_REDPOINT_REFRESH));
  };
  _service->requestDoHeroRefine(Value::map({{"heroId", heroId}, {"trainType", category}, {"numType", times}}), true,
                                onSuccess(onRolled));
}

void RefineSystem::requestSaveHeroRefine(const std::string& heroId) {
  _combatRise->saveHeroCombat(heroId);
  _service->requestSaveHeroRefine(Value::map({{"heroId", heroId}}), true,
                                  onSuccess([this, heroId](const Value& data) { onRollEnded(heroId, data, true); }));
}

void RefineSystem::requestGiveUpHeroRefine(const std::string& heroId) {
  _service->requestGiveUpHeroRefine(Value::map({{"heroId", heroId}}), true,
                                    onSuccess([this, heroId](const Value& data) { onRollEnded(heroId, data, false); }));
}

void RefineSystem::onRollEnded(const std::string& heroId, const Value& data, bool isSave) {
  _heroSystem->synHero(heroId, data["hero"]);
  dispatch(Event(EVT_HERO_REFINE_SAVE_SUCC, Value::map({{"isSave", isSave}})));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
