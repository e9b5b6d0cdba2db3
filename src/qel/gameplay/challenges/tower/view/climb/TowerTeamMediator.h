#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class TowerSystem;

// Before a fight: those of the tower's team who still stand change places, but nobody comes or goes.
// {`battleField`: how many positions, `difficulty`}
class TowerTeamMediator : public EmbattleMediator {
 public:
  void enterWithData(const Value& data) override;
  void onRemove() override;

 private:
  std::vector<EmbattleHero> describeTeam(const Value& lineUp) const;
  void save(SaveReason reason, Callback<void()> done) override;
  void onClickFight() override;
  void fight();

  Inject<TowerSystem> _towerSystem{this};
  int _difficulty = 1;
  std::string _teamBefore;
};
