#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AdventureSystem;
class BagSystem;

// The popup with what has gathered in the adventure's box. During its first hour the box opens only for diamonds, which
// also buy the output of the rest of that hour.
class AdventureBoxMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addGoods();
  void showFilling();
  void onClickOpen();
  void payAndOpen();
  void open(bool pay);

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<BagSystem> _bagSystem{this};
};
