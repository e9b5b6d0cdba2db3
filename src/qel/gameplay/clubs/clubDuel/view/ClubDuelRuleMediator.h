#pragma once

#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRuleMediators.h"

class ClubDuelSystem;

// The rules of the club's duel, below the time that the running one has left.
class ClubDuelRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void refreshTimeLeft();
  void showTimeLeft();

  Inject<ClubDuelSystem> _duelSystem{this};
  bool _showsTimeLeft = false;
};
