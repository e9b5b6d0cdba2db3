#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/bag/model/Bag.h"

class ShopSystem;

// All in the bag that is only good for selling, and the gold that it brings.
class ShopSellMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, int index);
  void onClickSell();

  Inject<ShopSystem> _shopSystem{this};

  std::vector<BagEntry> _entries;
};
