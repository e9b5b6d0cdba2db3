#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/Purchases.h"
#include "story/StoryDirector.h"
#include "story/guide/GuideAgent.h"
#include "vosk/Injector.h"

// How one request is made. After its success, in this order: the guide steps `stepsBefore` are saved, the hero takes
// the data of the answer (if `takesHero`), the event is dispatched, the guide steps `stepsAfter` are saved, `done` is
// called.
struct HeroUpgrades::Road {
  void (HeroService::*send)(const Value&, bool, ResponseCallback);
  EventType event;
  Value eventData;
  Done done;
  bool savesCombat = true;
  bool takesHero = true;
  std::vector<const char*> stepsBefore, stepsAfter;
  Done refused;
};

void HeroUpgrades::saveGuideSteps(const std::vector<const char*>& steps) const {
  for (const char* step : steps)
    getInjector()->getInstance<story::StoryDirector>()->getGuideAgent().saveGuideStep(step);
}

void HeroUpgrades::raise(const std::string& heroId, Value params, Road road) {
  if (road.savesCombat) _combatRise->saveHeroCombat(heroId);
  if (!heroId.empty()) params.set("heroId", heroId);
  const auto onAnswer = [this, heroId, road](const Response& response) {
    if (!response.isSuccess()) return road.refused();
    saveGuideSteps(road.stepsBefore);
    if (road.takesHero) _heroSystem->synHero(heroId, response.data);
    dispatch(Event(road.event, road.eventData));
    saveGuideSteps(road.stepsAfter);
    road.done();
  };
  (*_service.*road.send)(params, true, whileAlive(onAnswer));
}

void HeroUpgrades::useExpItems(const std::string& heroId, const Value& items, StrengCostExpItemType costType) {
  const bool isNormal = costType == StrengCostExpItemType::kNormal;
  const Value who = Value::map({{"heroId", heroId}});
  raise(heroId, Value::map({{"items", items}}),
        {.send = isNormal ? &HeroService::useCommonExpItems : &HeroService::useSpExpItems,
         .event = EVT_HEROLEVELUP_SUCC,
         .eventData = who,
         .savesCombat = false,
         .takesHero = false,
         .stepsBefore = {"guide_strength_level", "strengthLevelGuide"},
         .refused = [this, who] { dispatch(Event(EVT_HEROLEVELUP_FAIL, who)); }});
}

void HeroUpgrades::requestBuyExpItem(std::string_view itemId, int64_t count, Done done) {
  raise({}, Value::map({{"itemId", itemId}, {"count", count}}),
        {.send = &HeroService::requestBuyExpItem, .event = EVT_BUYEXPITEM_SUCC, .done = done});
}

void HeroUpgrades::requestHeroEvolutionUp(const std::string& heroId) {
  raise(heroId, {},
        {.send = &HeroService::requestHeroEvolutionUp,
         .event = EVT_HEROEVOLUTIONLUP_SUCC,
         .stepsAfter = {"guide_enter_hero", "guide_hero_evolution"}});
}

void HeroUpgrades::requestHeroSkillUp(const std::string& heroId, std::string_view slotId, Done done) {
  const Value slot = Value::map({{"slotId", slotId}});
  raise(heroId, slot,
        {.send = &HeroService::requestHeroSkillUp,
         .event = EVT_HEROSKILLUP_SUCC,
         .eventData = slot,
         .done = done,
         .stepsBefore = {"guide_strength_skill_up", "strengthStarAndSkillGuide"}});
}

void HeroUpgrades::heroSkillQuickLvUp(const std::string& heroId, Done done) {
  raise(heroId, {},
        {.send = &HeroService::heroSkillQuickLvUp,
         .event = EVT_HEROSKILLONCEUP_SUCC,
         .eventData = Value::map(),
         .done = done});
}

void HeroUpgrades::requestUnLockHeroSkill(const std::string& heroId, std::string_view slotId, Done done) {
  raise(heroId, Value::map({{"skillId", slotId}}),
        {.send = &HeroService::requestUnLockHeroSkill,
         .event = EVT_HEROSKILLUNLOCK_SUCC,
         .eventData = Value::map({{"slotId", slotId}}),
         .done = done,
         .stepsAfter = {"guide_strength_skill"}});
}

void HeroUpgrades::requestUnLockHeroVelarSkill(const std::string& heroId, std::string_view slotId, Done done) {
  raise(heroId, Value::map({{"skillId", slotId}}),
        {.send = &HeroService::requestUnLockHeroSkill,
         .event = EVT_HEROVELARUP_SUCC,
         .eventData = Value::map({{"slotId", slotId}}),
         .done = done,
         .savesCombat = false});
}

void HeroUpgrades::requestHeroVelarSkillUp(const std::string& heroId, Done done) {
  raise(heroId, {},
        {.send = &HeroService::requestHeroVelarSkillUp,
         .event = EVT_HEROVELARUP_SUCC,
         .done = done,
         .savesCombat = false});
}

void HeroUpgrades::requestBuySkillPoint(Done done) {
  raise({}, Value::map(), {.send = &HeroService::requestBuySkillPoint, .event = EVT_BUYSKILLPOINT_SUCC, .done = done});
}

int64_t HeroUpgrades::getSkillPointPrice() const {
  const int64_t bought = _bagSystem->getBag()->getTimeRecordById(TimeRecordType::kBuySkillPoint);
  return Purchases::getPrice("SkillPoint_BuyPrice", bought);
}

int64_t HeroUpgrades::getSkillPointsPerBuy() const {
  return ConfigReader::getConfigValue("SkillPoint_BuyAmount").asInt();
}

void HeroUpgrades::requestHeroStarUp(const std::string& heroId) {
  raise(
      heroId, {},
      {.send = &HeroService::requestHeroStarUp, .event = EVT_HEROSTARUP_SUCC, .stepsBefore = {"guide_strength_star"}});
}

void HeroUpgrades::requestDebrisChange(const std::string& heroId, int64_t num, Done done) {
  raise(heroId, Value::map({{"num", num}}),
        {.send = &HeroService::requestDebrisChange, .event = EVT_DEBRISCHANGE_SUCC, .done = done});
}

void HeroUpgrades::requestUpInnerAttributePoint(const std::string& heroId, std::string_view innerAttrId, Done done) {
  raise(heroId, Value::map({{"innerAttrId", innerAttrId}}),
        {.send = &HeroService::requestUpInnerAttributePoint, .event = EVT_HEROINNERATTRIBUTEPOINT_SUCC, .done = done});
}

void HeroUpgrades::requestUpInnerAttribute(const std::string& heroId, Done done) {
  raise(heroId, {},
        {.send = &HeroService::requestUpInnerAttribute,
         .event = EVT_HEROINNERATTRIBUTEPAGE_SUCC,
         .done = done,
         .savesCombat = false,
         .takesHero = false});
}

void HeroUpgrades::requestSoulUnlock(const std::string& heroId, std::string_view soulId) {
  raise(heroId, Value::map({{"soulId", soulId}}),
        {.send = &HeroService::requestSoulUnlock, .event = EVT_SOULUNLOCK_SUCC, .takesHero = false});
}

void HeroUpgrades::requestSoulUpByItem(const std::string& heroId, std::string_view soulId, const Value& items,
                                       Done done) {
  raise(heroId, Value::map({{"soulId", soulId}, {"items", items}}),
        {.send = &HeroService::requestSoulUpByItem, .event = EVT_SOULUPBYITEM_SUCC, .done = done, .takesHero = false});
}

void HeroUpgrades::requestSoulUpByDiamond(const std::string& heroId, std::string_view soulId, int level, Done done) {
  raise(heroId, Value::map({{"soulId", soulId}, {"toLv", level}}),
        {.send = &HeroService::requestSoulUpByDiamond,
         .event = EVT_SOULUPBYDIMOND_SUCC,
         .done = done,
         .takesHero = false});
}

void HeroUpgrades::requestRelationUnlock(const std::string& heroId, std::string_view relationId, int index,
                                         Callback<void(int)> done) {
  raise(heroId, Value::map({{"relationId", relationId}}),
        {.send = &HeroService::requestRelationUnlock,
         .event = EVT_HERORELATION_LEVELUP_SUCC,
         .done = [done, index] { done(index); },
         .takesHero = false});
}

void HeroUpgrades::requestRelationLvlUp(const std::string& heroId, std::string_view relationId, int index,
                                        Callback<void(int)> done) {
  raise(heroId, Value::map({{"relationId", relationId}}),
        {.send = &HeroService::requestRelationLvlUp,
         .event = EVT_HERORELATION_LEVELUP_SUCC,
         .done = [done, index] { done(index); },
         .savesCombat = false,
         .takesHero = false});
}
