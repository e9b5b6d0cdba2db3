#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleHero.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class TeamBattlePlayer;
class TeamBattleSystem;

// The line-up in which each player places the heroes of the battle team for their own run.
class TeamBattleEmbattleMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;
  void onClickFight() override;

 private:
  void showTeam();
  EmbattleHero describeHero(const TeamBattlePlayer& member) const;
  void addRules();

  Inject<TeamBattleSystem> _teamBattleSystem{this};
};
