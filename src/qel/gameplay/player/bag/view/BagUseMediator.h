#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AmountWidget;
class BagSystem;
class IconGridWidget;
class Item;

// The popup that asks how many of an item to use, and which reward to take from a box of choice. It opens with
// {`itemId`} and closes with {`count`, `choice`: the reward's number from 1, or 0 for other items}, or with `Value()`
// if the player cancels or hasn't got the item.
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
