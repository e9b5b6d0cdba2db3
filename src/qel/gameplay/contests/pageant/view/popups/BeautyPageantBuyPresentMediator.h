/*
 * Popup that holds one present's id and its amount widget, from which the costs are worked out
 * when needed.
 */
#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"

class AmountWidget;
class BagSystem;
class BeautyPageantSystem;
class DevelopSystem;

// Sells presents for diamonds: {`itemId`}.
class BeautyPageantBuyPresentMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Value getCosts(int64_t count) const;
  void onClickBuy();

  Inject<BeautyPageantSystem> _system{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  // Null until enterWithData() has bound the widget.
  AmountWidget* _amount = nullptr;
  std::string _itemId;
};
