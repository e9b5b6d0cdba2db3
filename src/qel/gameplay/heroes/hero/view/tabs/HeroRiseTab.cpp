#include "qel/gameplay/heroes/hero/view/tabs/HeroRiseTab.h"

#include "qel/assets/rows/CostLine.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenUpSuccMediator.h"
#include "qel/rules/heroes/HeroGrowth.h"

void HeroRiseTab::rememberHero() { _oldData = StrengthenUpSuccMediator::describeHero(*getHero()); }

void HeroRiseTab::celebrate(StrengthenViewType kind) {
  constexpr float kMaskOpacity = 215;
  const Value before = std::exchange(_oldData, {});
  if (before["id"] != _heroId) return;
  const Value data = Value::map(
      {{"viewType", kind}, {"oldData", before}, {"newData", StrengthenUpSuccMediator::describeHero(*getHero())}});
  const auto onClosed = [parent = _parent, kind](const Value&) {
    kind == StrengthenViewType::kStar ? parent->showNewStar() : parent->showRise();
  };
  dispatch(PopupEvent("strengthenUpSuccView", data, _parent->whileAlive(onClosed), kMaskOpacity));
}

void HeroRiseTab::showPrice(Node* place, const Raise& raise) {
  fillCostLine(*this, place->child("cost"), makeCost("IR_Gold", raise.getCost("IR_Gold")));
  place->child("button")->setGray(!canRaise(raise));
}
