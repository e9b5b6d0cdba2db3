#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;

// One thing of the collection room: {`itemId`}.
class ExhibitionDetailsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<BagSystem> _bagSystem{this};
};
