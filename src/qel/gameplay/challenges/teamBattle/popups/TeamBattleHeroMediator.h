#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class HeroLookups;
class TeamBattleSystem;

// The popup in which the player chooses one of their heroes. Its data is true for the hero whom they lend to others,
// false for their own hero in the team.
class TeamBattleHeroMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showHero(int index);
  void onClickChoose();

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<TeamBattleSystem> _teamBattleSystem{this};
  bool _isLending = false;
  std::vector<std::string> _heroIds;
  std::string _chosenId;
};
