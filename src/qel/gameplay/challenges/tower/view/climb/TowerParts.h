#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/tower/TowerRules.h"

class ButtonWidget;
class Hero;
class TowerSystem;

// Into a copy of the layout "tower/hero": his icon, grey when he has fallen, and a bar for `health` from 0 to 1.
void showTowerHero(Node* cell, const Hero& hero, double health);

// A button that buys boxes, with their price above it: red when the player is short, and the full one struck through.
// Its node is a copy of the layout "tower/price_button".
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

// The three buffs of a floor, "buff1" to "buff3". A tap buys one, or asks first whom it is for.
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

// What a record of "TowerBuff" does: "15%", and the same in words.
std::string describeTowerBuffFactor(const Value& config);
std::string describeTowerBuff(const Value& config);
