#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class TowerSystem;

// The line-up before a fight in the tower. The heroes who still stand can change places, but none can come or go. Its
// data is {`battleField`: the number of positions, `difficulty`}.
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
