#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;
class DevelopSystem;
class GoalListWidget;

// What each grade gives once a season.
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
