#pragma once

#include <vector>

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/growth/RefineRules.h"

class HeroSystem;

// Refining, which changes a few attributes of a hero at random, up to limits; see RefineRules.h. This class also
// provides the rule for the red point of the refine tab.
class RefineSystem : public GrowthSystem {
 public:
  static std::string getRefineItemId();
  Value getRefineCost(HeroRefineCategory category, HeroRefineTimes times) const;
  static int getMinRefineQuality() { return RefineRules::getMinQuality(); }
  static int getMaxRefineQuality() { return RefineRules::getMaxQuality(); }

  bool isRefineUnlockByHeroId(std::string_view heroId) const;
  // Returns the quality at which the limits of the hero's refined attributes last grew, or `std::nullopt` if they never
  // have. With `isNext`, returns the one at which they grow next, or the highest one if they no longer grow. Also
  // `std::nullopt` if the player doesn't own the hero.
  std::optional<int> getRefineQualityByHeroId(std::string_view heroId, bool isNext = false) const;
  static std::vector<std::string> getRefineAttrListByHeroId(std::string_view heroId);
  // Returns the limit of that attribute. If the hero can't refine `attrType`, or it is "", returns the limits of all
  // attributes instead, kind to limit. `Value()` while the hero can't be refined at all.
  Value getRefineLimitByHeroId(std::string_view heroId, std::string_view attrType = {}) const;
  bool isRefineAttrFullByHeroId(std::string_view heroId) const;
  // Returns true once for each hero and each quality at which the limits grow.
  bool canShowRefineQualityUpByHeroId(std::string_view heroId);

  HeroRefineTimes getLocalRefineTimes() const;
  void setLocalRefineTimes(HeroRefineTimes times);

  void requestDoHeroRefine(const std::string& heroId, HeroRefineCategory category, HeroRefineTimes times,
                           Callback<void()> done = {});
  void requestSaveHeroRefine(const std::string& heroId);
  void requestGiveUpHeroRefine(const std::string& heroId);

 protected:
  void userInject() override;

 private:
  bool hasRedPointFor(std::string_view heroId) const;
  void onRollEnded(const std::string& heroId, const Value& data, bool isSave);

  Inject<HeroSystem> _heroSystem{this};
};
