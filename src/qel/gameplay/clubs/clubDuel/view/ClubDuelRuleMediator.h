#pragma once

#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRuleMediators.h"

class ClubDuelSystem;

// Shows the rules of the duel, and above them the time that is left in the running one.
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
