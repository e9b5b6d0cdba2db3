#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;

// A popup about one thing of the collection room. Opened with {`itemId`}.
class ExhibitionDetailsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<BagSystem> _bagSystem{this};
};
