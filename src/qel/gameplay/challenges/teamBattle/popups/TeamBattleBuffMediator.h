#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class TeamBattleSystem;

// The popup with the three buffs against the team's rival, of which the captain chooses one.
class TeamBattleBuffMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addCard(const Value& buff, size_t index);

  Inject<TeamBattleSystem> _teamBattleSystem{this};
};
