#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ClubWarSystem;

// The team for the war, which the server takes only while it is in the base.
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
