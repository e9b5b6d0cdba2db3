#pragma once

#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"

class HeroRedPoints;
class HeroService;

// The player's heroes, as the server tells of them. Questions about heroes go to `HeroLookups`, and `HeroProfiles`
// describes them; both can be injected by themselves.
// `HeroUpgrades` raises a hero, `HeroCombatRise` shows how the hero's combat rose, `HeroRedPoints` says where something
// can be done, and `HeroArt` has names and marks.
class HeroSystem : public HeroProfiles {
 public:
  HeroStarViewType getStarViewState() const { return _starViewState; }
  void setStarViewState(HeroStarViewType state) { _starViewState = state; }
  bool hasRedPoint() override;
  void tryEnterArtifactList(const Value& data = {});

  // Take over changes in the player's data about heroes and skins, and deletions in those about heroes.
  void syncDiff(std::string_view part, const Value& player) override;
  void syncDel(std::string_view part, const Value& heroes) override;
  // Changes those fields of an owned hero that `data` has. Does nothing if the player doesn't own the hero.
  void synHero(std::string_view heroId, const Value& data);
  void requestHeroesRank(Callback<void()> done = {});

 protected:
  void userInject() override;

 private:
  void registerConditions();
  std::vector<Hero*> getMainTeamHeroes() const;

  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroService> _service{this};
  HeroStarViewType _starViewState = HeroStarViewType::kStar;
};
