#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;
class DevelopSystem;
class GoalListWidget;

// The rewards for the grades. The player can take each of them once a season.
class BattleChessPvpGradesMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void claim(const Value& gradeId);

  Inject<BattleChessPvpSystem> _pvpSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  GoalListWidget* _rows = nullptr;
};
