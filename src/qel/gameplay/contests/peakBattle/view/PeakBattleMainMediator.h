#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class PeakBattleSystem;

// The peak battle's main screen: the player's cup and score, the defeats left today, the best three, and the way to a
// rival. Its entry data are the main info, which it requests if they are missing, and `isBackEntrance` after a battle.
class PeakBattleMainMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void bindButtons();
  void reload();
  void showSeason(const Value& info);
  void showBest(const Value& rows);
  void showStanding();
  void showMatchButton();
  void greetSeason();
  void onClickBack();
  void onClickMatch();

  Inject<PeakBattleSystem> _system{this};
  bool _isBackEntrance = false;
};
