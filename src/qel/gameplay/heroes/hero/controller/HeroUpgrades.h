#pragma once

#include "foundation/Value.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "vosk/Injectable.h"

class BagSystem;
class HeroCombatRise;
class HeroService;
class HeroSystem;

// Raises heroes, by a request for each way: levels, qualities, skills, stars, inner attributes, souls and relations.
//
// The requests check nothing. The `plan` functions of `HeroGrowth`, and for souls those of `SoulRules`, tell whether a
// step is allowed, and its price: `HeroGrowth::planEvolution(heroSystem->getStrength(), heroId)`.
class HeroUpgrades : public Injectable {
 public:
  // Called after a request has succeeded and its event of HeroEvents.h was dispatched.
  using Done = Callback<void()>;

  // `items` maps item ids to counts.
  void useExpItems(const std::string& heroId, const Value& items, StrengCostExpItemType costType);
  void requestBuyExpItem(std::string_view itemId, int64_t count, Done done = {});
  void requestHeroEvolutionUp(const std::string& heroId);
  void requestHeroSkillUp(const std::string& heroId, std::string_view slotId, Done done = {});
  // Raises the hero's unlocked skills, the lowest first, as far as the hero's level and the player's skill points and
  // gold allow. A heroine's star skill isn't raised.
  void heroSkillQuickLvUp(const std::string& heroId, Done done = {});
  void requestUnLockHeroSkill(const std::string& heroId, std::string_view slotId, Done done = {});
  void requestUnLockHeroVelarSkill(const std::string& heroId, std::string_view slotId, Done done = {});
  void requestHeroVelarSkillUp(const std::string& heroId, Done done = {});
  void requestBuySkillPoint(Done done = {});
  // Returns the price of the next purchase of skill points, in diamonds.
  int64_t getSkillPointPrice() const;
  // Returns how many skill points one purchase gives.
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

 private:
  struct Road;
  void raise(const std::string& heroId, Value params, Road road);
  void saveGuideSteps(const std::vector<const char*>& steps) const;

  Inject<BagSystem> _bagSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroService> _service{this};
  Inject<HeroSystem> _heroSystem{this};
};
