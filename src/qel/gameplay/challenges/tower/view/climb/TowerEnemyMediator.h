#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

struct TowerEnemy;
class HeroLookups;
class TowerSystem;

// The popup with the four enemies of the current floor, and below them the player's team with its wounds.
class TowerEnemyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showEnemies();
  void fillCard(Node* card, const TowerEnemy& enemy, int difficulty);
  void showTeam();
  // Returns the positions with a hero, then free ones, up to the number of heroes who may fight.
  std::vector<int> listPositions() const;
  void onClickEnemy(int difficulty);

  Inject<HeroLookups> _heroLookups{this};
  Inject<TowerSystem> _towerSystem{this};
};
