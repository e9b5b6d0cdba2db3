#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/bag/model/Bag.h"

class ShopSystem;

// The popup that sells all items of the bag which are only good for selling.
class ShopSellMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, int index);
  void onClickSell();

  Inject<ShopSystem> _shopSystem{this};

  std::vector<BagEntry> _entries;
};
