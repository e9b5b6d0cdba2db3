#pragma once

#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

// The player's teams for some rounds, with a board for each. Rounds that are locked can't be changed.
class ZyvEmbattleMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  ZyvEmbattleMediator(int firstRound, int lastRound) : _firstRound(firstRound), _lastRound(lastRound) {}

  void save(SaveReason reason, Callback<void()> done) override;
  void fill() override;
  void onLineUpChanged() override;

 private:
  bool isFinal() const { return _firstRound > ZyvFight::kFristMatchMaxRound; }
  int getTeamSize() const { return isFinal() ? 3 : 1; }
  void showSavedTeams();
  void onHeatMovedOn();
  Value readTeam(int round);

  Inject<ZyvFightSystem> _system{this};
  int _firstRound, _lastRound;
};

class ZyvFristEmbattleMediator : public ZyvEmbattleMediator {
 public:
  ZyvFristEmbattleMediator() : ZyvEmbattleMediator(1, ZyvFight::kFristMatchMaxRound) {}
};

class ZyvFinalEmbattleMediator : public ZyvEmbattleMediator {
 public:
  ZyvFinalEmbattleMediator() : ZyvEmbattleMediator(ZyvFight::kFristMatchMaxRound + 1, ZyvFight::kLastRound) {}
};
