#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ClubWarSystem;

// The player's team for the war. The server accepts changes only while the team is in the base.
class ClubWarTeamMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fill() override;

 private:
  void showTeam();

  Inject<ClubWarSystem> _system{this};
};
