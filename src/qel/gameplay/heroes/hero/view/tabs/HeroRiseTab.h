#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

// A tab whose steps are celebrated by the popup "strengthenUpSuccView".
class HeroRiseTab : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;

 protected:
  // Call it before the request, so that `celebrate` can compare.
  void rememberHero();
  void celebrate(StrengthenViewType kind);
  // Shows the gold that the step costs in the place's "cost". The place's "button" is grey while the step can't be
  // taken.
  void showPrice(Node* place, const Raise& raise);

 private:
  Value _oldData;
};
