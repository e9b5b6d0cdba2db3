#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ZTOperationItem;
class ZTOperationSystem;

// The popup with the community buttons in a row.
class ZTOperationMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addButton(const ZTOperationItem& item, float x);

  Inject<ZTOperationSystem> _operationSystem{this};
};
