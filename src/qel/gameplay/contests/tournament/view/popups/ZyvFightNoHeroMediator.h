#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

class HeroLookups;
class ZyvFightSystem;

// Tells the player that applying needs more heroes. It closes by itself once the player has enough.
class ZyvFightNoHeroMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showSlots();
  void recruit();

  Inject<HeroLookups> _heroLookups{this};
  Inject<ZyvFightSystem> _system{this};
};
