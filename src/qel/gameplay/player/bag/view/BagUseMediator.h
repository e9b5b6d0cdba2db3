#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AmountWidget;
class BagSystem;
class IconGridWidget;
class Item;

// How many of a thing to use, and what to take out of a chest of choice: {`itemId`}. Closes with {`count`,
// `choice`}, or with nothing.
class BagUseMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showChoices(const Item& item);
  void onClickOk();

  Inject<BagSystem> _bagSystem{this};
  IconGridWidget* _choices = nullptr;
  AmountWidget* _amount = nullptr;
};
