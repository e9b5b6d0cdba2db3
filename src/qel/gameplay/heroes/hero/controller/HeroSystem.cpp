#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"

#include <algorithm>

#include "engine/nodes/Node.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void HeroSystem::userInject() { registerConditions(); }

std::vector<Hero*> HeroSystem::getMainTeamHeroes() const {
  return _developSystem->getTeamBook()->activeTeam(TeamType::kMain)->getMemberHeroes();
}

void HeroSystem::registerConditions() {
  for (const auto& [key, measure] : {std::pair{"HEROSTAR", &Hero::getStar}, {"QUALITY", &Hero::getQuality}})
    _systemKeeper->registerNumber(key, whileAlive([this, measure] {
                                    int64_t top = 0;
                                    for (const auto& [id, hero] : getHeros())
                                      top = std::max<int64_t>(top, (hero.get()->*measure)());
                                    return top;
                                  }));
  _systemKeeper->registerCondition("HEROID", whileAlive([this](const Value& id) { return hasHero(id.text()); }));
  _systemKeeper->registerCondition("SKINID", whileAlive([this](const Value& id) {
                                     const HeroSkin* skin = _developSystem->getSkinSystem()->getSkinById(id.text());
                                     return skin && skin->getState() > 0;
                                   }));

  const auto answer = [this](const char* name, auto function) {
    getInjector()->getInstance<Conditionkeeper>()->registerConditionValueFunc(
        name, whileAlive([function](const std::string&) -> Value { return function(); }));
  };
  answer("teamHeroLevel_playerLevel", [this] {
    Value lags = Value::list();
    for (const Hero* hero : getMainTeamHeroes()) lags.add(getPlayerLevel() - hero->getLevel());
    return lags;
  });
  answer("teamHeroCanQualityup", [this] {
    return std::ranges::count_if(getMainTeamHeroes(),
                                 [this](const Hero* hero) { return hasRedPointByEvolution(hero->getId()); });
  });
  answer("teamHeroSkill_playerLevel", [this] {
    Value lags = Value::list();
    for (const Hero* hero : getMainTeamHeroes())
      for (const ShowSkillData& skill : _developSystem->getSkillSystem()->getShowSkillDatas(hero->getId()))
        if (!skill.isLock) lags.add(getPlayerLevel() - skill.level);
    return lags;
  });
}

void HeroSystem::tryEnterArtifactList(const Value& data) {
  if (const auto unlock = _systemKeeper->isUnlock("Artifact_System"); !unlock)
    dispatch(ShowTipEvent(unlock.tip, {.duration = 0.2f}));
  else
    dispatch(ViewEvent(EVT_SWITCH_VIEW, "ArtifactListView", {}, data ? data : Value::map()));
}

void HeroSystem::synHero(std::string_view heroId, const Value& data) {
  if (hasHero(heroId) && data.isMap()) _developSystem->getPlayer()->synchronizeHero(heroId, data);
}

void HeroSystem::saveHeroCombat(std::string_view heroId, std::optional<int64_t> previewCombat) {
  if (previewCombat)
    _combatCache[std::string(heroId)] = *previewCombat;
  else if (const Hero* hero = getHeroById(heroId))
    _combatCache[hero->getId()] = hero->getCombatWithoutPos();
}

std::optional<int64_t> HeroSystem::getHeroCombatCahce(std::string_view heroId) const {
  const auto found = _combatCache.find(heroId);
  return found == _combatCache.end() ? std::nullopt : std::optional(found->second);
}

Node* HeroSystem::checkCombatChange(std::string_view heroId, Node* view, std::optional<int64_t> previewCombat) {
  DevelopSystem::removeCombatChange(view);
  const Hero* hero = getHeroById(heroId);
  const std::optional<int64_t> before = getHeroCombatCahce(heroId);
  if (!before || !(previewCombat || hero)) return nullptr;
  const int64_t now = previewCombat ? *previewCombat : hero->getCombatWithoutPos();
  if (now <= *before) return nullptr;
  saveHeroCombat(heroId, now);
  return _developSystem->runCombatChangeAction(now, *before, view);
}

std::map<std::string, int64_t> HeroSystem::getCombatCache() const {
  std::map<std::string, int64_t> combats;
  for (const std::string& id : getTotalHeroIds()) {
    const Hero* hero = getHeroById(id);
    combats[id] = hero ? hero->getCombatWithoutPos() : requirePrototype(id).getConfig()["BasicPower"].asInt();
  }
  return combats;
}

std::vector<std::string> HeroSystem::sortStrengthenHeroIds(std::vector<std::string> heroIds) const {
  constexpr std::string_view kMainHero = "H001";
  const Value& lastFavouredLevel = ConfigReader::getConfigValue("Player_HeroOrderLevel");
  const bool favoursMainHero = lastFavouredLevel && getPlayerLevel() <= lastFavouredLevel.asInt();

  // The greater rank comes first.
  enum class Group { kMissing, kOwned, kFielded, kComposable };
  std::map<std::string, std::tuple<Group, bool, int64_t, int>> ranks;
  for (const auto& [id, combat] : getCombatCache()) {
    const Hero* hero = getHeroById(id);
    const Group group = hero ? (hero->getBattlePos() != 0 ? Group::kFielded : Group::kOwned)
                             : (canCompareDebris(id) ? Group::kComposable : Group::kMissing);
    ranks[id] = {group, hero && favoursMainHero && id == kMainHero, combat, getActualHeroRarity(id)};
  }
  std::ranges::sort(heroIds, [&](const std::string& a, const std::string& b) {
    return ranks.at(a) != ranks.at(b) ? ranks.at(a) > ranks.at(b) : a < b;
  });
  return heroIds;
}

const std::vector<std::string>& HeroSystem::getOwnHeroIdsInStrengthen() {
  if (!_ownIdsInStreng) _ownIdsInStreng = sortStrengthenHeroIds(getOwnHeroIds());
  return *_ownIdsInStreng;
}

const std::vector<std::string>& HeroSystem::getTotalHeroIdsInStrengthen() {
  if (!_totalIdsInStreng) _totalIdsInStreng = sortStrengthenHeroIds(getTotalHeroIds());
  return *_totalIdsInStreng;
}

void HeroSystem::clearIdsInStreng() {
  _ownIdsInStreng.reset();
  _totalIdsInStreng.reset();
}

std::vector<std::string> HeroSystem::getEmbattleSortHeroList() const {
  std::vector<std::pair<int64_t, std::string>> ranked;
  for (const auto& [id, hero] : getHeros()) ranked.emplace_back(hero->getCombat(), id);
  std::ranges::sort(ranked, std::greater<>());
  std::vector<std::string> ids;
  for (auto& [combat, id] : ranked) ids.push_back(std::move(id));
  return ids;
}

std::vector<std::string> HeroSystem::getHasSkinHeroList() const {
  std::vector<std::string> ids = getEmbattleSortHeroList();
  std::erase_if(ids, [](const std::string& id) { return requirePrototype(id).getConfig()["HeroSkin"].empty(); });
  return ids;
}
