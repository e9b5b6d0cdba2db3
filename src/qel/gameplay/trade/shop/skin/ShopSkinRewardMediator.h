#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ShopSystem;

// The popup that shows a skin which the player has just bought, and offers to wear it. Opens with the `ShopGoods`.
class ShopSkinRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void wear(const std::string& skinId, const std::string& heroName);

  Inject<ShopSystem> _shopSystem{this};
};
