#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class ButtonWidget;
class HeroCombatRise;
class HeroDevelopSkill;

// The tab of a heroine's star skill, which helps all heroes: woken and raised with items, as far as her stars and inner
// pages allow.
class StrengthenVelarMediator : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  static bool isFor(const Hero& hero);
  void refreshView() override;

 protected:
  void onSetup() override;

 private:
  const HeroDevelopSkill* getSkill() const;
  Raise planStep() const;
  void showStep(int level);
  void onClickRaise();

  Inject<HeroCombatRise> _combatRise{this};
  ButtonWidget* _button = nullptr;
};
