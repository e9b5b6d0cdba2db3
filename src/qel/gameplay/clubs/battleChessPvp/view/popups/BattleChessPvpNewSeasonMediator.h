#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;

// A new season has begun: its card, and the badge with which the player ended the last one.
class BattleChessPvpNewSeasonMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();

  Inject<BattleChessPvpSystem> _pvpSystem{this};
};
