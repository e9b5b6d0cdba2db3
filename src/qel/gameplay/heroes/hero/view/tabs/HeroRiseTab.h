#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

// A tab whose step is celebrated by "strengthenUpSuccView".
class HeroRiseTab : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;

 protected:
  // Before the request.
  void rememberHero();
  void celebrate(StrengthenViewType kind);
  // The node's "cost" and "button" for the step, grey while he can't take it.
  void showPrice(Node* place, const Raise& raise);

 private:
  Value _oldData;
};
