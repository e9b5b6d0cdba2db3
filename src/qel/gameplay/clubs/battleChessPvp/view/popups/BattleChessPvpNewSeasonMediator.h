#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;

// Announces a new season: shows its card, and the badge of the grade that the player had at the end of the last one.
class BattleChessPvpNewSeasonMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();

  Inject<BattleChessPvpSystem> _pvpSystem{this};
};
