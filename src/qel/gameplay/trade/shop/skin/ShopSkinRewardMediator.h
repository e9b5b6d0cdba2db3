#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ShopSystem;

// The skin that he has just bought, with the offer to wear it. Its data is the `ShopGoods`.
class ShopSkinRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void wear(const std::string& skinId, const std::string& heroName);

  Inject<ShopSystem> _shopSystem{this};
};
