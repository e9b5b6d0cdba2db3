#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AdventureSystem;
class BagSystem;

// What has gathered in the adventure's box. Before its hour is over it opens only for diamonds, which fill it up.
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
