#pragma once

#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"

class HeroService;

// All that screens and features ask of heroes. `HeroLookups` answers questions, `HeroProfiles` describes them,
// `HeroRedPoints` says where something can be done, `HeroArt` gives names and marks.
//
// What changes them stands beside it: `HeroUpgrades` raises a hero, `HeroCombatRise` shows how his combat rose.
class HeroSystem : public HeroRedPoints, public HeroArt {
 public:
  HeroStarViewType getStarViewState() const { return _starViewState; }
  void setStarViewState(HeroStarViewType state) { _starViewState = state; }
  void tryEnterArtifactList(const Value& data = {});

  // An owned hero takes these data.
  void synHero(std::string_view heroId, const Value& data);
  void requestHeroesRank(Callback<void()> done = {});

 protected:
  void userInject() override;

 private:
  void registerConditions();
  std::vector<Hero*> getMainTeamHeroes() const;

  Inject<HeroService> _service{this};
  HeroStarViewType _starViewState = HeroStarViewType::kStar;
};
