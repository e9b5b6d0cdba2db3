#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

struct TowerEnemy;
class HeroLookups;
class TowerSystem;

// The four enemies of the current floor, and below them the player's team with its wounds.
class TowerEnemyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showEnemies();
  void fillCard(Node* card, const TowerEnemy& enemy, int difficulty);
  void showTeam();
  // Those that are held, then free ones: as many as heroes may fight.
  std::vector<int> listPositions() const;
  void onClickEnemy(int difficulty);

  Inject<HeroLookups> _heroLookups{this};
  Inject<TowerSystem> _towerSystem{this};
};
