#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class HeroPotential;
class HeroPotentialStartWidget;
class HeroPotentialSystem;

// The tab with a hero's potentials along a line. Below them, the player starts the break of the chosen potential or,
// once it has begun, feeds it with fragments.
class PotentialTab : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override;

 private:
  void showOnLine(const HeroPotential& potential);
  void showChosen(const HeroPotential& potential);
  void showFeeding(const HeroPotential& potential);
  Value listPieces() const;
  void onStartAnswered(bool isSuccess);
  void onClickFeedLevel();
  void feed(const Value& items);

  Inject<HeroPotentialSystem> _potentialSystem{this};
  HeroPotentialStartWidget* _start = nullptr;
  int _index = 1;
};
