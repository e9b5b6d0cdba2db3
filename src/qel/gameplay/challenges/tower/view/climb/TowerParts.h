#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/tower/TowerRules.h"

class ButtonWidget;
class Hero;
class TowerSystem;

// Fills a copy of the layout "tower/hero": the hero's icon, which is grey if they have fallen, and a bar for `health`,
// from 0 to 1.
void showTowerHero(Node* cell, const Hero& hero, double health);

// A button that buys boxes, with their price above it. The price is red if the player has too few diamonds; if it is
// reduced, the full price stands beside it, struck through. The node is a copy of the layout "tower/price_button".
class TowerPriceButton : public BaseWidget {
 public:
  struct Options {
    int times = 1;
    Callback<void()> onClick;
  };
  TowerPriceButton(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void refresh(const TowerRules::BoxPrice& price, bool canBuy, int64_t diamonds);

 protected:
  void userInject() override;

 private:
  Options _options;
  ButtonWidget* _button = nullptr;
};

// The cards of a floor's three buffs, "buff1" to "buff3". A tap buys the buff, or first asks which hero it is for.
class TowerBuffCards : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showBuffView(const Value& offers);

 protected:
  void userInject() override;

 private:
  void fillCard(Node* card, const Value& offer);
  void onClickBuyBuff(size_t index);

  Inject<TowerSystem> _towerSystem{this};
  Value _buffs;
};

// Returns the strength of a record of "TowerBuff", such as "15%".
std::string describeTowerBuffFactor(const Value& config);
// Returns in words what a record of "TowerBuff" does.
std::string describeTowerBuff(const Value& config);
