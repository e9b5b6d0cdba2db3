#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class TowerBuffCards;
class TowerSystem;

// The popup with the three buffs of the current floor. "Go on" leaves the floor; closing the popup doesn't.
class TowerBuffMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void onClickGoOn();

  Inject<TowerSystem> _towerSystem{this};
  TowerBuffCards* _cards = nullptr;
};

// The popup with the sum of today's buffs and of the phase's own.
class TowerBuffShowMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<TowerSystem> _towerSystem{this};
};
