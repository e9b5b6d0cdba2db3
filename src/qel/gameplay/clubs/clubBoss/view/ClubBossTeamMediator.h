#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ClubBossSystem;

// The player's team for the club's boss. Heroes who have fought today are grey and can't join it. With {`pointId`} the
// player can begin the fight here.
class ClubBossTeamMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fill() override;
  void fight() override;

 private:
  Value getRestedTeam() const;
  void showTeam();
  void markRest(EmbattleHero& hero) const;
  void refreshRest();

  Inject<ClubBossSystem> _system{this};
  std::string _pointId;
};
