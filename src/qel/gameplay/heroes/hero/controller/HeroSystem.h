#pragma once

#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/model/HeroShowData.h"

class HeroService;

// All that screens and features ask of heroes: `HeroLookups` and `HeroRedPoints` answer questions, `HeroArt` gives
// names and marks; here are the orders, the records that screens draw, and the requests that raise a hero.
//
// Whether a step is allowed, and its price: `HeroGrowth::planEvolution(heroSystem->getStrength(), heroId)` and its
// neighbours.
class HeroSystem : public HeroRedPoints, public HeroArt {
 public:
  HeroStarViewType getStarViewState() const { return _starViewState; }
  void setStarViewState(HeroStarViewType state) { _starViewState = state; }
  void tryEnterArtifactList(const Value& data = {});

  // Those who can be composed, the fielded, the other owned ones, the rest. Kept until `clearIdsInStreng`.
  const std::vector<std::string>& getOwnHeroIdsInStrengthen();
  const std::vector<std::string>& getTotalHeroIdsInStrengthen();
  void clearIdsInStreng();
  // The strongest first.
  std::vector<std::string> getEmbattleSortHeroList() const;
  std::vector<std::string> getHasSkinHeroList() const;

  HeroShowData getHeroShowData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                               bool withoutPos = false) const;
  HeroBasicData getHeroBasicData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                                 bool ignoreCombat = false) const;
  HeroBasicData getHeroBaseConfigData(std::string_view heroId) const;
  std::optional<ShowBossData> getShowBossData(std::string_view heroId) const;
  // Attribute kind to value.
  Value getAttrInfoByHeroId(std::string_view heroId, std::string_view env = GameEnvType::kNormal) const;
  Value getBaseAttrData(std::string_view heroId) const;

  // A request keeps the hero's combat; after its success the screen has the rise shown, and gets its node. A fall shows
  // nothing.
  void saveHeroCombat(std::string_view heroId, std::optional<int64_t> previewCombat = {});
  std::optional<int64_t> getHeroCombatCahce(std::string_view heroId) const;
  Node* checkCombatChange(std::string_view heroId, Node* view, std::optional<int64_t> previewCombat = {});
  // Of every listed hero.
  std::map<std::string, int64_t> getCombatCache() const;

  // The requests check nothing. Each tells of its success by an event of HeroEvents.h, then calls back.
  using Done = Callback<void()>;
  // `items`: item id to count.
  void useExpItems(const std::string& heroId, const Value& items, StrengCostExpItemType costType);
  void requestBuyExpItem(std::string_view itemId, int64_t count, Done done = {});
  void requestHeroEvolutionUp(const std::string& heroId);
  void requestHeroSkillUp(const std::string& heroId, std::string_view slotId, Done done = {});
  // All his skills, the lowest first, as far as points and gold go.
  void heroSkillQuickLvUp(const std::string& heroId, Done done = {});
  void requestUnLockHeroSkill(const std::string& heroId, std::string_view slotId, Done done = {});
  void requestUnLockHeroVelarSkill(const std::string& heroId, std::string_view slotId, Done done = {});
  void requestHeroVelarSkillUp(const std::string& heroId, Done done = {});
  void requestBuySkillPoint(Done done = {});
  // The diamonds for the next purchase, and the points that it gives.
  int64_t getSkillPointPrice() const;
  int64_t getSkillPointsPerBuy() const;
  void requestHeroStarUp(const std::string& heroId);
  void requestDebrisChange(const std::string& heroId, int64_t num, Done done = {});
  void requestUpInnerAttributePoint(const std::string& heroId, std::string_view innerAttrId, Done done = {});
  void requestUpInnerAttribute(const std::string& heroId, Done done = {});
  void requestSoulUnlock(const std::string& heroId, std::string_view soulId);
  void requestSoulUpByItem(const std::string& heroId, std::string_view soulId, const Value& items, Done done = {});
  void requestSoulUpByDiamond(const std::string& heroId, std::string_view soulId, int level, Done done = {});
  void requestRelationUnlock(const std::string& heroId, std::string_view relationId, int index = 0,
                             Callback<void(int index)> done = {});
  void requestRelationLvlUp(const std::string& heroId, std::string_view relationId, int index = 0,
                            Callback<void(int index)> done = {});
  void requestHeroesRank(Done done = {});
  // An owned hero takes these data.
  void synHero(std::string_view heroId, const Value& data);

 protected:
  void userInject() override;

 private:
  struct Road;
  void raise(const std::string& heroId, Value params, Road road);
  void saveGuideSteps(const std::vector<const char*>& steps) const;
  std::vector<std::string> sortStrengthenHeroIds(std::vector<std::string> heroIds) const;
  void registerConditions();
  std::vector<Hero*> getMainTeamHeroes() const;

  Inject<HeroService> _service{this};
  HeroStarViewType _starViewState = HeroStarViewType::kStar;
  std::map<std::string, int64_t, std::less<>> _combatCache;
  std::optional<std::vector<std::string>> _ownIdsInStreng, _totalIdsInStreng;
};
