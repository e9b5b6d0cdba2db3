#pragma once

#include <vector>

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/growth/RefineRules.h"

class HeroSystem;

// Refining: see RefineRules.h. It also answers the refine tab's red point.
class RefineSystem : public GrowthSystem {
 public:
  static std::string getRefineItemId();
  Value getRefineCost(HeroRefineCategory category, HeroRefineTimes times) const;
  static int getMinRefineQuality() { return RefineRules::getMinQuality(); }
  static int getMaxRefineQuality() { return RefineRules::getMaxQuality(); }

  bool isRefineUnlockByHeroId(std::string_view heroId) const;
  // The quality at which his limits last grew, or will next.
  std::optional<int> getRefineQualityByHeroId(std::string_view heroId, bool isNext = false) const;
  static std::vector<std::string> getRefineAttrListByHeroId(std::string_view heroId);
  // The limit of that kind; without one that he can refine, the map of all. Nothing while refining is closed to him.
  Value getRefineLimitByHeroId(std::string_view heroId, std::string_view attrType = {}) const;
  bool isRefineAttrFullByHeroId(std::string_view heroId) const;
  // True once for each hero and step.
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
