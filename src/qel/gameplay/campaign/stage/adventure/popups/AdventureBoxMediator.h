#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class StageSystem;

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

  Inject<StageSystem> _stageSystem{this};
  Inject<BagSystem> _bagSystem{this};
};
