#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class TowerBuffCards;
class TowerSystem;

// The current floor's three buffs. "Go on" leaves the floor; closing doesn't.
class TowerBuffMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void onClickGoOn();

  Inject<TowerSystem> _towerSystem{this};
  TowerBuffCards* _cards = nullptr;
};

// What today's buffs and the phase's own add up to.
class TowerBuffShowMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<TowerSystem> _towerSystem{this};
};
